#include "emulator/skills/Buffs.h"

#include <algorithm>
#include <cmath>

#include "emulator/Match.h"
#include "emulator/MatchLog.h"
#include "emulator/MatchRules.h"
#include "emulator/skills/CoachTalents.h"
#include "emulator/skills/SkillTable.h"

namespace emulator {
namespace {

constexpr double lowestAbility = 1;
constexpr double misfit = 0.5;  // what is left of the abilities in a role that he isn't trained for
constexpr Time perpetualMotionPeriod = 20_s;

// In a shoot-out nothing else can fire.
constexpr std::uint64_t shootOutSkills = bit(SkillId::ImpactWave) | bit(SkillId::Handing) |
                                         bit(SkillId::PenaltyKickKiller) | bit(SkillId::PenaltyKickMaster);

// Grass troubles visitors with the ball and without it, but not their goalkeeper.
constexpr double Abilities::* grassAbilities[] = {&Abilities::dribble, &Abilities::pass, &Abilities::shoot,
                                                  &Abilities::steal, &Abilities::intercept};

Skill* findSkill(Athlete& athlete, SkillId id) { return const_cast<Skill*>(getSkill(athlete, id)); }

// ---- Effective abilities ----

void addShare(Abilities& abilities, const Abilities& base, double share) {
  for (const auto ability : allAbilities) {
    abilities.*ability = std::max(lowestAbility, abilities.*ability + base.*ability * share);
  }
}

void apply(const Buff& buff, const Athlete& carrier, EffectiveAbilities& abilities) {
  if (buff.talent != TalentId::None) {
    if (const Talent* talent = talentOf(*carrier.team, buff.talent)) applyTalent(*talent, abilities);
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

void applyGrass(const Athlete& athlete, Abilities& abilities) {
  const Skill* master = getCooldownSkill(athlete, SkillId::AdaptionMaster);
  const double immunityRatio = master ? std::max(1 - factor(*master), 0.0) : 1;
  const Abilities &base = athlete.skill.init, &effect = athlete.match->grassTechEffect;
  for (const auto ability : grassAbilities) {
    const double loss = base.*ability * effect.*ability * immunityRatio;
    abilities.*ability = std::max(lowestAbility, abilities.*ability - loss);
  }
}

EffectiveAbilities calcAbilities(const Athlete& athlete) {
  const SkillState& skill = athlete.skill;
  EffectiveAbilities result{skill.init};
  if (athlete.role != Role::None) {
    const std::size_t position = positionLabel(athlete.role);
    const bool isAdept = !athlete.adeptRoles || (athlete.adeptRoles >> number(athlete.role) & 1);
    const Abilities& coach = athlete.team->staff.coach[position];
    const double trainer = athlete.team->staff.trainer[position];
    for (const auto ability : allAbilities) {
      result.*ability *= (1 + skill.bonus.*ability + coach.*ability + trainer) * (isAdept ? 1 : misfit);
    }
  }
  for (const Buff& buff : skill.buffs) {
    if (!buff.isOver) apply(buff, athlete, result);
  }
  if (athlete.team->side == Venue::Away && !athlete.isGoalkeeper()) applyGrass(athlete, result);
  return result;
}

// ---- Buffs ----

bool comesAfter(const Ball& ball, std::uint64_t passes) {
  const PassTask* pass = ball.anyPass();
  return pass && pass->skillName != SkillId::None && has(passes, pass->skillName);
}

double strengthOf(const BuffRow& row, const Skill& skill, const Athlete& caster, const Athlete& carrier) {
  const SkillState& own = carrier.skill;
  switch (row.effect) {
    case Effect::Share: {
      const double share = atLevel(row.share, skill.level);
      if (skill.id == SkillId::Catenaccio) return share + (carrier.team->catenaccioCount - 1) * factor(skill);
      return skill.id == SkillId::Emotional ? own.emotionalAddRatio : share;
    }
    case Effect::Support: return caster.skill.init.*row.source * factor(skill) / own.initSum;
    case Effect::Raise: return caster.skill.init.*row.source * factor(skill);
    case Effect::RaiseBest:
      // From the centre the master of free kicks shoots, which the duel reckons with.
      if (skill.id == SkillId::FreeKickMaster &&
          !field::isInWingDirectFreeKickArea(ball(carrier).position, sign(carrier))) {
        return 0;
      }
      return own.initMax * factor(skill) - own.init.*row.raised;
    case Effect::Replace: return own.initMax * factor(skill);
    case Effect::Unblockable: return comesAfter(ball(carrier), row.after);
    case Effect::Marker: break;
  }
  return 0;
}

Buff makeBuff(const Skill& skill, BuffKind kind, const Athlete& caster, const Athlete& carrier) {
  Buff buff;
  buff.skill = skill.id;
  buff.row = &buffRow(skill.id, kind);
  buff.caster = &caster;
  buff.strength = strengthOf(*buff.row, skill, caster, carrier);
  return buff;
}

bool isOver(const Buff& buff, const Athlete& carrier) {
  if (buff.talent != TalentId::None) {
    const Talent* talent = talentOf(*carrier.team, buff.talent);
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
    case Ends::DefendingOrCasterGone: return team.isDefendRole() || !buff.caster->isOnField();
    case Ends::Never: return false;
    case Ends::Gone: return !carrier.isOnField();
    case Ends::CasterGone: return !buff.caster->isOnField();
    case Ends::NoCaptain: return !buff.caster->isOnField() || buff.caster->team->captainPlayer != buff.caster;
    case Ends::NotLeading: return team.scoreState != ScoreState::Lead;
    case Ends::NotLagging: return team.scoreState != ScoreState::Lag;
    case Ends::Minute30: return num::gt(getActualDisplayTime(*carrier.match), 30);
    case Ends::Minute90: return num::gt(getActualDisplayTime(*carrier.match), 90);
  }
  return false;
}

void updateBuffed(SkillState& skill) {
  skill.buffed = 0;
  for (const Buff& buff : skill.buffs) {
    if (!buff.isOver && buff.skill != SkillId::None) skill.buffed |= bit(buff.skill);
  }
}

template <class Condition>
void endBuffs(Athlete& athlete, Condition condition) {
  bool hasEnded = false;
  for (Buff& buff : athlete.skill.buffs) {
    if (buff.isOver || !condition(buff)) continue;
    buff.isOver = hasEnded = true;
    buff.endFrame = athlete.match->frameCount;
  }
  if (!hasEnded) return;
  updateBuffed(athlete.skill);
  setCachedAbilitiesDirty(athlete);
}

// Those of which the host has heard.
void dropOldBuffs(Athlete& athlete) {
  auto& buffs = athlete.skill.buffs;
  for (std::size_t i = buffs.size(); i-- > 0;) {
    if (buffs[i].isOver && buffs[i].endFrame != athlete.match->frameCount) buffs.erase(i);
  }
}

// Skills that fire again and again fill the list in the end. Then an earlier buff of the kind grows instead.
void keepBuff(Athlete& carrier, const Buff& buff) {
  auto& buffs = carrier.skill.buffs;
  if (buffs.size() == buffs.capacity()) dropOldBuffs(carrier);
  if (buffs.size() < buffs.capacity()) return buffs.push_back(buff);
  for (Buff& earlier : buffs) {
    if (earlier.isOver || earlier.row != buff.row || earlier.talent != buff.talent) continue;
    earlier.strength += buff.strength;
    return;
  }
  fault(carrier, "has no room for another buff");
}

void addBuff(Athlete& carrier, Buff buff) {
  buff.id = generateBuffId(*carrier.match);
  buff.startFrame = carrier.match->frameCount;
  keepBuff(carrier, buff);
  updateBuffed(carrier.skill);
  setCachedAbilitiesDirty(carrier);
}

// ---- Skills ----

void updateSkillBits(SkillState& skill) {
  skill.held = skill.available = 0;
  for (const Skill& one : skill.skills) {
    skill.held |= bit(one.id);
    if (!one.isDisabled) skill.available |= bit(one.id);
  }
}

void updatePerpetualMotion(Athlete& athlete) {
  SkillState& skill = athlete.skill;
  if (!has(skill.held, SkillId::PerpetualMotionMachine) || !skill.perpetualMotionStart) return;
  const int periods = (now(athlete) - *skill.perpetualMotionStart) / perpetualMotionPeriod;
  if (periods == skill.perpetualMotionCount) return;
  skill.perpetualMotionCount = periods;
  castSkill(athlete, SkillId::PerpetualMotionMachine,
            addRatio(*getSkill(athlete, SkillId::PerpetualMotionMachine)));
  addBuff(athlete, SkillId::PerpetualMotionMachine, athlete);
}

}  // namespace

// ---- Questions ----

bool hasSkill(const Athlete& athlete, SkillId skill) { return has(athlete.skill.held, skill); }

const Skill* getSkill(const Athlete& athlete, SkillId skill) {
  if (!hasSkill(athlete, skill)) return nullptr;
  const auto& skills = athlete.skill.skills;
  return std::find_if(skills.begin(), skills.end(), [&](const Skill& one) { return one.id == skill; });
}

const Skill* getCooldownSkill(const Athlete& athlete, SkillId skill) {
  return has(athlete.skill.available, skill) ? getSkill(athlete, skill) : nullptr;
}

bool hasBuff(const Athlete& athlete, SkillId skill) { return has(athlete.skill.buffed, skill); }

const Skill* getFirstBuffSkill(const Athlete& athlete, SkillId skill) {
  if (!hasBuff(athlete, skill)) return nullptr;
  for (const Buff& buff : athlete.skill.buffs) {
    if (!buff.isOver && buff.skill == skill) return getSkill(*buff.caster, skill);
  }
  return nullptr;
}

const EffectiveAbilities& getAbilities(const Athlete& athlete) {
  if (!athlete.skill.effective) athlete.skill.effective = calcAbilities(athlete);
  return *athlete.skill.effective;
}

double getAbilitiesSum(const Athlete& athlete) {
  const Abilities& a = getAbilities(athlete);
  return athlete.isGoalkeeper() ? a.goalkeeping + a.anticipation + a.commanding + a.composure + a.launching
                                : a.dribble + a.pass + a.shoot + a.intercept + a.steal;
}

EffectiveAbilities abilitiesWithBuff(const Athlete& athlete, SkillId skill, BuffKind kind) {
  EffectiveAbilities abilities = getAbilities(athlete);
  if (const Skill* own = getSkill(athlete, skill))
    apply(makeBuff(*own, kind, athlete, athlete), athlete, abilities);
  return abilities;
}

bool hasBuffChanges(const Athlete& athlete) {
  const int frame = athlete.match->frameCount;
  const auto& buffs = athlete.skill.buffs;
  return std::any_of(buffs.begin(), buffs.end(),
                     [&](const Buff& buff) { return hasStarted(buff, frame) || hasEnded(buff, frame); });
}

double shareOf(const Buff& buff) {
  const bool isShare = buff.row && (buff.row->effect == Effect::Share || buff.row->effect == Effect::Support);
  return isShare ? buff.strength : 0;
}

// ---- Changes ----

void learnSkill(Athlete& athlete, SkillId skill, double level) {
  athlete.skill.skills.push_back({.id = skill, .level = static_cast<float>(level)});
  updateSkillBits(athlete.skill);
}

void castSkill(Athlete& athlete, SkillId skill, std::optional<double> number, std::optional<int> target) {
  auto& casts = athlete.outputs.skills;
  if (!hasSkill(athlete, skill) || casts.size() == casts.capacity()) return;
  note(athlete, "%s", skillName(skill).data());
  casts.push_back({.id = skill,
                   .target = static_cast<std::int8_t>(target ? *target - 1 : 0),
                   .parameter1 = static_cast<std::int16_t>(number ? num::round(*number * 100) : 0)});
}

void addBuff(Athlete& carrier, SkillId skill, const Athlete& caster, BuffKind kind) {
  const Skill* source = getSkill(caster, skill);
  if (!source) return fault(caster, "gives a buff of a skill that he lacks");
  Buff buff = makeBuff(*source, kind, caster, carrier);
  if (skill == SkillId::TightMark) buff.markedSkill = caster.skill.tightMarkedSkill;
  addBuff(carrier, buff);
}

void addTalentBuff(Athlete& carrier, TalentId talent, Time duration) {
  Buff buff;
  buff.talent = talent;
  buff.remainingTime = duration;
  addBuff(carrier, buff);
}

void removeBuffs(Athlete& athlete, SkillId skill) {
  if (!hasBuff(athlete, skill)) return;
  endBuffs(athlete, [&](const Buff& buff) { return buff.skill == skill; });
}

void removeBuffs(Athlete& athlete, SkillId skill, BuffKind kind) {
  if (!hasBuff(athlete, skill)) return;
  endBuffs(athlete, [&](const Buff& buff) { return buff.skill == skill && buff.row->kind == kind; });
}

void resetBuffs(Athlete& athlete) {
  const auto isPersistent = [](const Buff& buff) {
    return !buff.row || emulator::isPersistent(buff.row->ends);
  };
  endBuffs(athlete, [&](const Buff& buff) { return !isPersistent(buff); });
  for (Buff& buff : athlete.skill.buffs) {
    if (!buff.isOver) buff.startFrame = buff.endFrame = athlete.match->frameCount;
  }
}

void updateBuffAndSkillRemainingTime(Athlete& athlete) {
  if (!athlete.skill.buffs.empty()) {
    dropOldBuffs(athlete);
    endBuffs(athlete, [&](Buff& buff) {
      if (buff.remainingTime > 0) --buff.remainingTime;
      return isOver(buff, athlete);
    });
  }
  updatePerpetualMotion(athlete);
}

void setCachedAbilitiesDirty(Athlete& athlete) { athlete.skill.effective.reset(); }

void keepShootOutSkills(Athlete& athlete) {
  SkillState& skill = athlete.skill;
  const auto all = skill.skills;
  skill.skills.clear();
  for (const Skill& one : all) {
    if (has(shootOutSkills, one.id)) skill.skills.push_back(one);
  }
  updateSkillBits(skill);
}

// ---- Tight marking ----

SkillIds getUnmarkedSkills(const Athlete& athlete) {
  SkillIds unmarked;
  for (const Skill& skill : athlete.skill.skills) {
    if (canBeMarked(skill.id) && !skill.isDisabled) unmarked.push_back(skill.id);
  }
  return unmarked;
}

bool isFullyMarked(const Athlete& athlete) { return getUnmarkedSkills(athlete).empty(); }

void disableSkill(Athlete& athlete, SkillId skill) {
  if (Skill* disabled = findSkill(athlete, skill)) disabled->isDisabled = true;
  updateSkillBits(athlete.skill);
}

void resetSkillDisabledStates(Athlete& athlete) {
  SkillState& state = athlete.skill;
  if (state.held == state.available) return;
  for (Skill& skill : state.skills) {
    if (!skill.isDisabled) continue;
    skill.isDisabled = false;
    if (skill.id != SkillId::PerpetualMotionMachine) continue;
    // What he had gained by staying on comes back at once.
    for (int i = 0; i < state.perpetualMotionCount; ++i) addBuff(athlete, skill.id, athlete);
  }
  updateSkillBits(state);
}

}  // namespace emulator
