#include "emulator/skills/BuffRules.h"

#include <algorithm>

#include "emulator/match/MatchRules.h"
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

double strengthOf(const BuffRow& row, const Skill& skill, const Athlete& caster, const Athlete& carrier) {
  const SkillState& own = carrier.skill;
  switch (row.effect) {
    case Effect::Share: {
      const double share = valueAtLevel(row.share, skill.level);
      if (skill.id == SkillId::Catenaccio) return share + (carrier.team->catenaccioCount - 1) * factor(skill);
      return skill.id == SkillId::Emotional ? own.emotionalBonusRatio : share;
    }
    case Effect::Support: return caster.skill.init.*row.source * factor(skill) / own.initialAbilitySum;
    case Effect::Raise: return caster.skill.init.*row.source * factor(skill);
    case Effect::RaiseBest:
      // This buff improves passes from wing free kicks. Central free kicks are shots, and DuelShot.cpp adds
      // the skill's bonus to them.
      if (skill.id == SkillId::FreeKickMaster &&
          !field::isInWingDirectFreeKickArea(ball(carrier).position, sign(carrier))) {
        return 0;
      }
      return own.highestInitialAbility * factor(skill) - own.init.*row.raised;
    case Effect::Replace: return own.highestInitialAbility * factor(skill);
    case Effect::Unblockable: return comesAfter(ball(carrier), row.after);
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

Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& carrier) {
  Buff buff;
  buff.skill = skill.id;
  buff.row = &buffRow(skill.id, kind);
  buff.caster = &caster;
  buff.strength = strengthOf(*buff.row, skill, caster, carrier);
  return buff;
}

void apply(const Buff& buff, const Athlete& carrier, EffectiveAbilities& abilities) {
  if (buff.talent != TalentId::None) {
    if (const Talent* talent = findTeamTalent(*carrier.team, buff.talent)) applyTalent(*talent, abilities);
    return;
  }
  switch (buff.row->effect) {
    case Effect::Marker: break;
    case Effect::Share:
    case Effect::Support: addShare(abilities, carrier.skill.init, buff.strength); break;
    case Effect::Raise:
    case Effect::RaiseBest: abilities.*buff.row->raised += buff.strength; break;
    case Effect::Replace: abilities.*buff.row->raised = buff.strength; break;
    case Effect::Unblockable: abilities.isBlockedDisabled |= buff.strength > 0; break;
  }
}

bool isOver(const Buff& buff, const Athlete& carrier) {
  if (buff.talent != TalentId::None) {
    const Talent* talent = findTeamTalent(*carrier.team, buff.talent);
    return !talent || isTalentBuffOver(*talent, carrier, buff.remainingTime);
  }
  const Team& team = *carrier.team;
  const bool isShot = ball(carrier).taskAs<ShootAndSaveTask>();
  switch (buff.row->ends) {
    case Ends::NextUpdate: return true;
    case Ends::BallLost: return !carrier.hasBall;
    case Ends::BallLeft: return !ball(carrier).owner;
    case Ends::Shot: return isShot;
    case Ends::ShotOrDefending: return isShot || team.isDefendRole();
    case Ends::Attacking: return team.isAttackRole();
    case Ends::Defending: return team.isDefendRole();
    case Ends::DefendingOrCasterGone: return team.isDefendRole() || !buff.caster->isOnPitch();
    case Ends::Never: return false;
    case Ends::Gone: return !carrier.isOnPitch();
    case Ends::CasterGone: return !buff.caster->isOnPitch();
    case Ends::NoCaptain: return !buff.caster->isOnPitch() || buff.caster->team->captainPlayer != buff.caster;
    case Ends::NotLeading: return team.scoreState != ScoreState::Lead;
    case Ends::NotLagging: return team.scoreState != ScoreState::Lag;
    case Ends::Minute30: return num::gt(getActualDisplayTime(*carrier.match), 30);
    case Ends::Minute90: return num::gt(getActualDisplayTime(*carrier.match), 90);
  }
  return false;
}

}  // namespace emulator
