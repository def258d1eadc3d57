// An athlete's skills and buffs at work: what he holds, casting, buffs and their ends, and his effective
// abilities.
#pragma once

#include <optional>

#include "emulator/state/Buff.h"

namespace emulator {

struct Athlete;

// ---- Questions ----
inline bool has(std::uint64_t bits, SkillId skill) { return (bits & bit(skill)) != 0; }
bool hasSkill(const Athlete& athlete, SkillId skill);                  // disabled or not
const Skill* getSkill(const Athlete& athlete, SkillId skill);          // disabled or not; null if none
const Skill* getCooldownSkill(const Athlete& athlete, SkillId skill);  // one that may fire now; null if none
bool hasBuff(const Athlete& athlete, SkillId skill);
const Skill* getFirstBuffSkill(const Athlete& athlete,
                               SkillId skill);  // the skill behind the first such buff

const EffectiveAbilities& getAbilities(const Athlete& athlete);  // worked out anew only after a change
double getAbilitiesSum(const Athlete& athlete);                  // of the five that count for his position
// As if he carried the buff of his skill.
EffectiveAbilities abilitiesWithBuff(const Athlete& athlete, SkillId skill, BuffKind kind = BuffKind::buff);

// Whether the host must hear of his buffs: which started in this frame, and which ended.
bool hasBuffChanges(const Athlete& athlete);
inline bool hasStarted(const Buff& buff, int frame) { return buff.startFrame == frame; }
inline bool hasEnded(const Buff& buff, int frame) { return buff.endFrame == frame; }

double shareOf(const Buff& buff);  // of all abilities; 0 when it does something else

// ---- Changes ----

void learnSkill(Athlete& athlete, SkillId skill,
                double level);  // before the match, in the order of their ids

// Tells the host that the skill fired. The number is a ratio or probability, the target an on-field id.
void castSkill(Athlete& athlete, SkillId skill, std::optional<double> number = {},
               std::optional<int> target = {});

// The caster's skill gives its buff to the carrier.
void addBuff(Athlete& carrier, SkillId skill, const Athlete& caster, BuffKind kind = BuffKind::buff);
void addTalentBuff(Athlete& carrier, TalentId talent, Time duration = -1);
void removeBuffs(Athlete& athlete, SkillId skill);
void removeBuffs(Athlete& athlete, SkillId skill, BuffKind kind);
void resetBuffs(Athlete& athlete);  // at a kick-off only the persistent ones stay
void updateBuffAndSkillRemainingTime(Athlete& athlete);
void setCachedAbilitiesDirty(Athlete& athlete);

void enterField(Athlete& athlete);  // once, when he first acts on the pitch

void keepShootOutSkills(Athlete& athlete);  // drops all skills that have no effect in a shoot-out

// ---- Tight marking ----
using SkillIds = SmallVec<SkillId, skillCount>;
SkillIds getUnmarkedSkills(const Athlete& athlete);  // that marking could still disable
bool isFullyMarked(const Athlete& athlete);
void disableSkill(Athlete& athlete, SkillId skill);
void resetSkillDisabledStates(Athlete& athlete);

}  // namespace emulator
