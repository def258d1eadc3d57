#include "emulator/skills/BuffRules.h"

#include <algorithm>

#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/CoachTalents.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

bool comesAfter(const Ball& ball, std::uint64_t passes) {
  const PassTask* pass = ball.currentPass();
  return pass && pass->skillName != SkillId::None && has(passes, pass->skillName);
}

double strengthOf(const BuffRow& row, const Skill& skill, const Athlete& caster, const Athlete& target) {
  const SkillState& skills = target.skill;
  switch (row.effect) {
    case Effect::Share: {
      const double share = valueAtLevel(row.share, skill.level);
      if (skill.id == SkillId::Catenaccio) return share + (target.team->catenaccioCount - 1) * factor(skill);
      return skill.id == SkillId::Emotional ? skills.emotionalBonusRatio : share;
    }
    case Effect::Support:
      return caster.skill.init.*row.sourceAbility * factor(skill) / skills.initialAbilitySum;
    case Effect::Raise: return caster.skill.init.*row.sourceAbility * factor(skill);
    case Effect::RaiseBest:
      // Direct free kicks from the centre are shots, so they don't need better passing.
      if (skill.id == SkillId::FreeKickMaster &&
          !field::isInWingDirectFreeKickArea(ball(target).position, sign(target))) {
        return 0;
      }
      return skills.highestInitialAbility * factor(skill) - skills.init.*row.raisedAbility;
    case Effect::Replace: return skills.highestInitialAbility * factor(skill);
    case Effect::Unblockable: return comesAfter(ball(target), row.precedingPassSkills);
    case Effect::Marker: break;
  }
  return 0;
}

void addShare(Abilities& abilities, const Abilities& base, double share) {
  for (const auto ability : allAbilities) {
    abilities.*ability = std::max(minAbility, abilities.*ability + base.*ability * share);
  }
}

}  // namespace

Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& target) {
  Buff buff;
  buff.skill = skill.id;
  buff.row = &buffRow(skill.id, kind);
  buff.strength = strengthOf(*buff.row, skill, caster, target);
  return buff;
}

void apply(const Buff& buff, const Athlete& target, EffectiveAbilities& abilities) {
  if (buff.talent != TalentId::None) {
    if (const Talent* talent = findTeamTalent(*target.team, buff.talent)) applyTalent(*talent, abilities);
    return;
  }
  switch (buff.row->effect) {
    case Effect::Marker: break;
    case Effect::Share:
    case Effect::Support: addShare(abilities, target.skill.init, buff.strength); break;
    case Effect::Raise:
    case Effect::RaiseBest: abilities.*buff.row->raisedAbility += buff.strength; break;
    case Effect::Replace: abilities.*buff.row->raisedAbility = buff.strength; break;
    case Effect::Unblockable: abilities.isUnblockable |= buff.strength > 0; break;
  }
}

bool isOver(const Buff& buff, const Athlete& target) {
  if (buff.talent != TalentId::None) {
    const Talent* talent = findTeamTalent(*target.team, buff.talent);
    return !talent || isTalentBuffOver(*talent, target, buff.remainingTime);
  }
  const Team& team = *target.team;
  const bool isShot = ball(target).taskAs<ShootAndSaveTask>();
  switch (buff.row->endEvent) {
    case EndEvent::NextUpdate: return true;
    case EndEvent::BallLost: return !target.hasBall;
    case EndEvent::BallLeft: return !ball(target).owner;
    case EndEvent::Shot: return isShot;
    case EndEvent::ShotOrDefending: return isShot || team.isDefendRole();
    case EndEvent::Attacking: return team.isAttackRole();
    case EndEvent::Defending: return team.isDefendRole();
    case EndEvent::DefendingOrCasterGone: return team.isDefendRole() || !buff.caster->isOnPitch();
    case EndEvent::Never: return false;
    case EndEvent::Gone: return !target.isOnPitch();
    case EndEvent::CasterGone: return !buff.caster->isOnPitch();
    case EndEvent::NoCaptain:
      return !buff.caster->isOnPitch() || buff.caster->team->captainPlayer != buff.caster;
    case EndEvent::NotLeading: return team.scoreState != ScoreState::Lead;
    case EndEvent::NotLagging: return team.scoreState != ScoreState::Lag;
    case EndEvent::Minute30: return num::gt(getActualDisplayTime(*target.match), 30);
    case EndEvent::Minute90: return num::gt(getActualDisplayTime(*target.match), 90);
  }
  return false;
}

}  // namespace emulator
