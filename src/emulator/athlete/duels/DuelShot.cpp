// Computes the chance of a goal from the abilities and skills of the shooter and his opponents, and casts
// the skills that take effect.
#include "emulator/athlete/Core.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double goalkeeperShare = 0.4;
constexpr double blockerShare = 0.25;
constexpr double againstBlocksShare = 0.3;
constexpr double minGoalProbability = 0.01;

// Highest priority first
constexpr SkillId shootingBuffs[] = {
    SkillId::FreeKickMaster, SkillId::PenaltyKickMaster, SkillId::KnifeGuard,     SkillId::CalmShoot,
    SkillId::HeavyGunner,    SkillId::FoxInTheBox,       SkillId::PowerfulHeader, SkillId::VolleyShoot,
};

// Unlike `rollForSkill`, also returns a skill that tight marking has disabled.
const Skill* skillIfDrawn(Athlete& goalkeeper, SkillId skill) {
  const Skill* found = getSkill(goalkeeper, skill);
  return found && selector::tossCoin(probability(skill), rng(goalkeeper)) ? found : nullptr;
}

// ---- The goalkeeper ----

struct SavePower {
  double power = 0;
  double holdPower = 0;
};

SavePower savePower(Athlete& goalkeeper, CatchType shotType, bool isOpenPlay, ShootAction& shot) {
  const Abilities& init = goalkeeper.skill.init;
  SavePower save;
  if (const Skill* handing = skillIfDrawn(goalkeeper, SkillId::Handing); handing && isOpenPlay) {
    shot.isHandingEffect = true;
    save.holdPower = init.goalkeeping * factor(*handing);
  }
  save.power = goalkeeperShare * getAbilitiesSum(goalkeeper);

  const auto addSkillPower = [&](SkillId skill, bool matchesShot, bool& hasEffect, double ability) {
    const Skill* found = skillIfDrawn(goalkeeper, skill);
    if (!found || !matchesShot || !isOpenPlay) return;
    hasEffect = true;
    save.power += ability * factor(*found);
  };
  addSkillPower(SkillId::ZeroError, shotType == CatchType::OffTheBall, shot.isZeroErrorEffect,
                init.goalkeeping);
  addSkillPower(SkillId::GodReaction, isHeader(shotType), shot.isGodReactionEffect, init.anticipation);
  addSkillPower(SkillId::LegendaryGoalkeeper, isVolley(shotType), shot.isLegendaryGoalkeeperEffect,
                init.composure);

  if (const Skill* wall = getFirstBuffSkill(goalkeeper, SkillId::OrganizeWall)) {
    save.power += init.commanding * factor(*wall);
  }
  if (const Skill* killer = getFirstBuffSkill(goalkeeper, SkillId::PenaltyKickKiller)) {
    save.power += init.composure * factor(*killer);
  }
  return save;
}

// ---- The shooter ----

struct ShotBonus {
  double shot = 0;
  double againstBlocks = 0;
};

// Some skills replace the shooting ability instead of adding to it, so `shoot` is subtracted.
ShotBonus shotBonus(const Athlete& shooter) {
  const SkillState& skills = shooter.skill;
  const double shoot = skills.init.shoot;
  for (const SkillId id : shootingBuffs) {
    const Skill* skill = getFirstBuffSkill(shooter, id);
    if (!skill) continue;
    const double skillFactor = factor(*skill);
    switch (id) {
      case SkillId::FreeKickMaster:
      case SkillId::PenaltyKickMaster: return {skills.highestInitialAbility * skillFactor - shoot};
      case SkillId::KnifeGuard:
        return {skills.initialAbilitySum * skillFactor - shoot,
                skills.initialAbilitySum * skillFactor - shoot};
      case SkillId::CalmShoot: return {(skills.init.dribble + shoot) * skillFactor - shoot};
      case SkillId::HeavyGunner: return {skills.initialAbilitySum * skillFactor - shoot};
      default: return {shoot * skillFactor};
    }
  }
  return {};
}

double tigerBonus(const Athlete& shooter, ShootAction& shot) {
  const Skill* tiger = getFirstBuffSkill(shooter, SkillId::TigerShoot);
  if (!tiger) return 0;
  shot.isTigerShoot = true;
  return shooter.skill.init.shoot * factor(*tiger);
}

// ---- Blockers ----

double commandBonus(Athlete& goalkeeper, bool hasBlockers) {
  const Skill* commandor = skillIfDrawn(goalkeeper, SkillId::DefenseCommandor);
  if (!commandor || !hasBlockers) return 0;
  castSkill(goalkeeper, commandor->id);
  return goalkeeper.skill.init.commanding * factor(*commandor);
}

double blockProbability(Athlete& blocker, double commandBonus, double shootAbility) {
  const Abilities& abilities = getAbilities(blocker);
  const Skill* block = getSkill(blocker, SkillId::Block);
  const Abilities& init = blocker.skill.init;
  const double bonus = block ? (init.intercept + init.steal) * factor(*block) : 0;
  const double chance = calcDefenseSuccessProbability(
      ((abilities.steal + abilities.intercept) * blockerShare + commandBonus + bonus) / shootAbility);
  blocker.outputs.influenceRate = chance;
  if (block) castSkill(blocker, block->id, chance);
  return chance;
}

double notBlockedProbability(Athlete& shooter, Athlete& goalkeeper, double shootAbility) {
  const Neighbours enemies = findEnemyAthletesInCircle(shooter, shooter.position, maxBlockerDistance);
  const double command = commandBonus(goalkeeper, !enemies.empty());
  double notBlocked = 1;
  for (Athlete* enemy : enemies) {
    if (enemy != &goalkeeper) notBlocked *= 1 - blockProbability(*enemy, command, shootAbility);
  }
  return notBlocked;
}

// Shots from more than 15 m lose 2% of their chance per metre.
double distanceFactor(double distance) { return std::min(1.3 - 0.02 * distance, 1.0); }

}  // namespace

ShotProbabilities getCandidateShootIntercepts(Athlete& shooter, ShootAction& shot) {
  Athlete& goalkeeper = shooter.enemyTeam->goalkeeper();
  const Match& match = *shooter.match;
  const bool isOpenPlay = !isShotFromSetPiece(match);
  const SavePower save = savePower(goalkeeper, shooter.decision.catchType, isOpenPlay, shot);

  const EffectiveAbilities& abilities = getAbilities(shooter);
  const double shoot = abilities.shoot;
  const ShotBonus bonus = shotBonus(shooter);
  const double bounceBonus = tigerBonus(shooter, shot);
  const double notBlocked =
      abilities.isUnblockable || !isOpenPlay
          ? 1
          : notBlockedProbability(shooter, goalkeeper, shoot + againstBlocksShare * bonus.againstBlocks);

  const double strength = shoot + bonus.shot;
  const double share = save.power / (strength + save.power);
  // In a shoot-out, strong goalkeepers save fewer kicks than usual.
  const double saveRate =
      match.isInPenaltyShootOut ? share * share : calcDefenseSuccessProbability(save.power / strength);
  goalkeeper.outputs.saveRate = saveRate;
  return {.goal = std::max(
              notBlocked * (1 - saveRate) * distanceFactor(dist(shooter.position, enemyGoal(shooter))),
              minGoalProbability),
          .bounce = 1 - calcDefenseSuccessProbability((save.power + save.holdPower) / (shoot + bounceBonus)),
          .save = saveRate};
}

}  // namespace emulator
