// Computes the chance of a goal from the abilities and skills of the shooter and his opponents.
#include "emulator/athlete/Core.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double goalkeeperShare = 0.4;  // fraction of the goalkeeper's total abilities used for a save
constexpr double blockerShare = 0.25;    // fraction of stealing and intercepting that counts for a block
constexpr double knifeShareInBlocks = 0.3;
constexpr double leastGoalProbability = 0.01;

// If the shooter has several of these buffs, only the first in this list gives him a bonus.
constexpr SkillId shootingBuffs[] = {
    SkillId::FreeKickMaster, SkillId::PenaltyKickMaster, SkillId::KnifeGuard,     SkillId::CalmShoot,
    SkillId::HeavyGunner,    SkillId::FoxInTheBox,       SkillId::PowerfulHeader, SkillId::VolleyShoot,
};

const Skill* drawn(Athlete& goalkeeper, SkillId skill) {
  const Skill* own = getSkill(goalkeeper, skill);
  return own && selector::tossCoin(probability(skill), rng(goalkeeper)) ? own : nullptr;
}

// ---- The goalkeeper ----

struct SavePower {
  double power = 0;
  double hold = 0;
};

SavePower savePower(Athlete& goalkeeper, CatchType taken, bool isOpen, ShootAction& shot) {
  const Abilities& init = goalkeeper.skill.init;
  SavePower save;
  if (const Skill* handing = drawn(goalkeeper, SkillId::Handing); handing && isOpen) {
    shot.isHandingEffect = true;
    save.hold = init.goalkeeping * factor(*handing);
  }
  save.power = goalkeeperShare * getAbilitiesSum(goalkeeper);

  const auto answer = [&](SkillId skill, bool isItsShot, bool& effect, double ability) {
    const Skill* own = drawn(goalkeeper, skill);
    if (!own || !isItsShot || !isOpen) return;
    effect = true;
    save.power += ability * factor(*own);
  };
  answer(SkillId::ZeroError, taken == CatchType::OffTheBall, shot.isZeroErrorEffect, init.goalkeeping);
  answer(SkillId::GodReaction, isHeader(taken), shot.isGodReactionEffect, init.anticipation);
  answer(SkillId::LegendaryGoalkeeper, isVolley(taken), shot.isLegendaryGoalkeeperEffect, init.composure);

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
  double knife = 0;  // the part of `shot` that also works against blocks
};

ShotBonus shotBonus(const Athlete& shooter) {
  const SkillState& own = shooter.skill;
  const double shoot = own.init.shoot;
  for (const SkillId id : shootingBuffs) {
    const Skill* skill = getFirstBuffSkill(shooter, id);
    if (!skill) continue;
    const double by = factor(*skill);
    switch (id) {
      case SkillId::FreeKickMaster:
      case SkillId::PenaltyKickMaster: return {own.highestInitialAbility * by - shoot};
      case SkillId::KnifeGuard:
        return {own.initialAbilitySum * by - shoot, own.initialAbilitySum * by - shoot};
      case SkillId::CalmShoot: return {(own.init.dribble + shoot) * by - shoot};
      case SkillId::HeavyGunner: return {own.initialAbilitySum * by - shoot};
      default: return {shoot * by};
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
  const Skill* commandor = drawn(goalkeeper, SkillId::DefenseCommandor);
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
  const Neighbours enemies = findEnemyAthletesInCircle(shooter, shooter.position, maxBlockDistance);
  const double command = commandBonus(goalkeeper, !enemies.empty());
  double notBlocked = 1;
  for (Athlete* enemy : enemies) {
    if (enemy != &goalkeeper) notBlocked *= 1 - blockProbability(*enemy, command, shootAbility);
  }
  return notBlocked;
}

double distanceFactor(double distance) { return std::min(1.3 - 0.02 * distance, 1.0); }

}  // namespace

ShotProbabilities getCandidateShootIntercepts(Athlete& shooter, ShootAction& shot) {
  Athlete& goalkeeper = shooter.enemyTeam->goalkeeper();
  const Match& match = *shooter.match;
  const bool isOpen = !isSetPieceShot(match);
  const SavePower save = savePower(goalkeeper, shooter.decision.catchType, isOpen, shot);

  const EffectiveAbilities& abilities = getAbilities(shooter);
  const double shoot = abilities.shoot;
  const ShotBonus bonus = shotBonus(shooter);
  const double bounceBonus = tigerBonus(shooter, shot);
  const double notBlocked =
      abilities.isBlockedDisabled || !isOpen
          ? 1
          : notBlockedProbability(shooter, goalkeeper, shoot + knifeShareInBlocks * bonus.knife);

  const double strength = shoot + bonus.shot;
  const double share = save.power / (strength + save.power);
  const double saveRate =
      match.isInPenaltyShootOut ? share * share : calcDefenseSuccessProbability(save.power / strength);
  goalkeeper.outputs.saveRate = saveRate;
  return {.goal = std::max(
              notBlocked * (1 - saveRate) * distanceFactor(dist(shooter.position, enemyGoal(shooter))),
              leastGoalProbability),
          .bounce = 1 - calcDefenseSuccessProbability((save.power + save.hold) / (shoot + bounceBonus)),
          .save = saveRate};
}

}  // namespace emulator
