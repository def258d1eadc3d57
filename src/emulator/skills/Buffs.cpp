#include "emulator/skills/Buffs.h"

#include <algorithm>

#include "emulator/match/MatchLog.h"
#include "emulator/skills/BuffRules.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr Time perpetualMotionPeriod = 20_s;

constexpr std::uint64_t shootOutSkills = bit(SkillId::ImpactWave) | bit(SkillId::Handing) |
                                         bit(SkillId::PenaltyKickKiller) | bit(SkillId::PenaltyKickMaster);

// ---- Buffs ----

void updateActiveBuffSkills(SkillState& skill) {
  skill.activeBuffSkills = 0;
  for (const Buff& buff : skill.buffs) {
    if (!buff.isOver && buff.skill != SkillId::None) skill.activeBuffSkills |= bit(buff.skill);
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
  updateActiveBuffSkills(athlete.skill);
  setCachedAbilitiesDirty(athlete);
}

// Buffs that ended in this frame must still be reported.
void dropOldBuffs(Athlete& athlete) {
  auto& buffs = athlete.skill.buffs;
  for (std::size_t i = buffs.size(); i-- > 0;) {
    if (buffs[i].isOver && buffs[i].endFrame != athlete.match->frameCount) buffs.erase(i);
  }
}

// If the list is full, increases the strength of an earlier buff of the same kind instead.
void keepBuff(Athlete& target, const Buff& buff) {
  auto& buffs = target.skill.buffs;
  if (buffs.size() == buffs.capacity()) dropOldBuffs(target);
  if (buffs.size() < buffs.capacity()) return buffs.push_back(buff);
  for (Buff& earlier : buffs) {
    if (earlier.isOver || earlier.row != buff.row || earlier.talent != buff.talent) continue;
    earlier.strength += buff.strength;
    return;
  }
  fault(target, "has no room for another buff");
}

void addBuff(Athlete& target, Buff buff) {
  buff.id = ++target.match->buffId;
  buff.startFrame = target.match->frameCount;
  keepBuff(target, buff);
  updateActiveBuffSkills(target.skill);
  setCachedAbilitiesDirty(target);
}

// ---- Skills ----

void updateSkillBits(SkillState& state) {
  state.heldSkills = state.availableSkills = 0;
  for (const Skill& skill : state.skills) {
    state.heldSkills |= bit(skill.id);
    if (!skill.isDisabled) state.availableSkills |= bit(skill.id);
  }
}

void updatePerpetualMotion(Athlete& athlete) {
  SkillState& skill = athlete.skill;
  if (!has(skill.heldSkills, SkillId::PerpetualMotionMachine)) return;
  const int periods = (now(athlete) - *skill.perpetualMotionStartedAt) / perpetualMotionPeriod;
  if (periods == skill.perpetualMotionCount) return;
  skill.perpetualMotionCount = periods;
  castSkill(athlete, SkillId::PerpetualMotionMachine,
            addRatio(*getSkill(athlete, SkillId::PerpetualMotionMachine)));
  addBuff(athlete, SkillId::PerpetualMotionMachine, athlete);
}

}  // namespace

// ---- Queries ----

bool hasSkill(const Athlete& athlete, SkillId skill) { return has(athlete.skill.heldSkills, skill); }

const Skill* getSkill(const Athlete& athlete, SkillId skill) {
  if (!hasSkill(athlete, skill)) return nullptr;
  const auto& skills = athlete.skill.skills;
  return std::find_if(skills.begin(), skills.end(),
                      [&](const Skill& candidate) { return candidate.id == skill; });
}

const Skill* getCooldownSkill(const Athlete& athlete, SkillId skill) {
  return has(athlete.skill.availableSkills, skill) ? getSkill(athlete, skill) : nullptr;
}

bool hasBuff(const Athlete& athlete, SkillId skill) { return has(athlete.skill.activeBuffSkills, skill); }

const Skill* getFirstBuffSkill(const Athlete& athlete, SkillId skill) {
  if (!hasBuff(athlete, skill)) return nullptr;
  for (const Buff& buff : athlete.skill.buffs) {
    if (!buff.isOver && buff.skill == skill) return getSkill(*buff.caster, skill);
  }
  return nullptr;
}

bool haveBuffsChanged(const Athlete& athlete) {
  const int frame = athlete.match->frameCount;
  const auto& buffs = athlete.skill.buffs;
  return std::any_of(buffs.begin(), buffs.end(), [&](const Buff& buff) {
    return startsInFrame(buff, frame) || endsInFrame(buff, frame);
  });
}

double abilityBonusRatio(const Buff& buff) {
  const bool isShare = buff.row && (buff.row->effect == Effect::Share || buff.row->effect == Effect::Support);
  return isShare ? buff.strength : 0;
}

// ---- Changes ----

void addSkill(Athlete& athlete, SkillId skill, double level) {
  athlete.skill.skills.push_back({.id = skill, .level = static_cast<float>(level)});
  updateSkillBits(athlete.skill);
}

void castSkill(Athlete& athlete, SkillId skill, std::optional<double> ratio, std::optional<int> target) {
  auto& casts = athlete.outputs.skills;
  if (!hasSkill(athlete, skill) || casts.size() == casts.capacity()) return;
  note(athlete, "%s", skillName(skill).data());
  casts.push_back({.id = skill,
                   .target = static_cast<std::int8_t>(target ? *target - 1 : 0),
                   .parameter1 = static_cast<std::int16_t>(ratio ? num::round(*ratio * 100) : 0)});
}

void addBuff(Athlete& target, SkillId skill, Athlete& caster, BuffKind kind) {
  const Skill* source = getSkill(caster, skill);
  if (!source) return fault(caster, "gives a buff of a skill that he lacks");
  Buff buff = makeBuff(*source, kind, caster, target);
  buff.caster = &caster;
  if (skill == SkillId::TightMark) buff.disabledSkill = caster.skill.disabledOpponentSkill;
  addBuff(target, buff);
}

void addTalentBuff(Athlete& target, TalentId talent, Time duration) {
  Buff buff;
  buff.talent = talent;
  buff.remainingTime = duration;
  addBuff(target, buff);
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
  endBuffs(athlete, [](const Buff& buff) { return buff.row && !isPersistent(buff.row->endEvent); });
  // The remaining buffs are reported as if they ended and started again.
  for (Buff& buff : athlete.skill.buffs) {
    if (!buff.isOver) buff.startFrame = buff.endFrame = athlete.match->frameCount;
  }
}

void updateBuffAndSkillRemainingTime(Athlete& athlete) {
  if (!athlete.skill.buffs.empty()) {
    dropOldBuffs(athlete);
    for (Buff& buff : athlete.skill.buffs) {
      if (buff.remainingTime > 0) --buff.remainingTime;
    }
    endBuffs(athlete, [&](const Buff& buff) { return isOver(buff, athlete); });
  }
  if (athlete.skill.perpetualMotionStartedAt) updatePerpetualMotion(athlete);
}

void keepOnlyShootOutSkills(Athlete& athlete) {
  SkillState& state = athlete.skill;
  const auto all = state.skills;
  state.skills.clear();
  for (const Skill& skill : all) {
    if (has(shootOutSkills, skill.id)) state.skills.push_back(skill);
  }
  updateSkillBits(state);
}

// ---- Tight marking ----

SkillIds skillsVulnerableToMarking(const Athlete& athlete) {
  SkillIds vulnerable;
  for (const Skill& skill : athlete.skill.skills) {
    if (canBeDisabledByMarking(skill.id) && !skill.isDisabled) vulnerable.push_back(skill.id);
  }
  return vulnerable;
}

bool isFullyMarked(const Athlete& athlete) { return skillsVulnerableToMarking(athlete).empty(); }

void disableSkill(Athlete& athlete, SkillId skill) {
  for (Skill& candidate : athlete.skill.skills) candidate.isDisabled |= candidate.id == skill;
  updateSkillBits(athlete.skill);
}

void enableAllSkills(Athlete& athlete) {
  SkillState& state = athlete.skill;
  if (state.heldSkills == state.availableSkills) return;
  for (Skill& skill : state.skills) {
    if (!skill.isDisabled) continue;
    skill.isDisabled = false;
    // Tight marking removed this skill's buffs, one for each period.
    if (skill.id != SkillId::PerpetualMotionMachine) continue;
    for (int i = 0; i < state.perpetualMotionCount; ++i) addBuff(athlete, skill.id, athlete);
  }
  updateSkillBits(state);
}

}  // namespace emulator
