// Reads and changes an athlete's skills and buffs. A buff raises or lowers his abilities for a time.
#pragma once

#include <optional>

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// ---- Queries ----
inline bool has(std::uint64_t bits, SkillId skill) { return (bits & bit(skill)) != 0; }
bool hasSkill(const Athlete& athlete, SkillId skill);  // also true if the skill is disabled
// Returns the skill even if it is disabled, or null if the athlete doesn't have it.
const Skill* getSkill(const Athlete& athlete, SkillId skill);
// Returns null if the athlete doesn't have the skill, or if it is disabled.
const Skill* getCooldownSkill(const Athlete& athlete, SkillId skill);
bool hasBuff(const Athlete& athlete, SkillId skill);
// Returns the skill that gave the athlete his oldest buff of this kind, or null. It may be another athlete's.
const Skill* getFirstBuffSkill(const Athlete& athlete, SkillId skill);

const EffectiveAbilities& getAbilities(const Athlete& athlete);
double getAbilitiesSum(const Athlete& athlete);
EffectiveAbilities abilitiesWithBuff(const Athlete& athlete, SkillId skill);

bool haveBuffsChanged(const Athlete& athlete);
inline bool startsInFrame(const Buff& buff, int frame) { return buff.startFrame == frame; }
inline bool endsInFrame(const Buff& buff, int frame) { return buff.endFrame == frame; }

double abilityBonusRatio(const Buff& buff);

// ---- Changes ----

void addSkill(Athlete& athlete, SkillId skill, double level);

// Reports that the skill fired. `target` is an on-field id.
void castSkill(Athlete& athlete, SkillId skill, std::optional<double> ratio = {},
               std::optional<int> target = {});

void addBuff(Athlete& target, SkillId skill, Athlete& caster, BuffKind kind = BuffKind::buff);
void addTalentBuff(Athlete& target, TalentId talent, Time duration);
void removeBuffs(Athlete& athlete, SkillId skill);
void removeBuffs(Athlete& athlete, SkillId skill, BuffKind kind);
void resetBuffs(Athlete& athlete);  // ends the buffs that don't persist after half-time
void updateBuffAndSkillRemainingTime(Athlete& athlete);
void setCachedAbilitiesDirty(Athlete& athlete);

void keepOnlyShootOutSkills(Athlete& athlete);

// ---- Tight marking ----
using SkillIds = FixedVec<SkillId, skillCount>;
SkillIds skillsVulnerableToMarking(const Athlete& athlete);
bool isFullyMarked(const Athlete& athlete);  // whether no skill is left to disable
void disableSkill(Athlete& athlete, SkillId skill);
void enableAllSkills(Athlete& athlete);

}  // namespace emulator
