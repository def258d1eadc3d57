#include "emulator/skills/Buffs.h"

#include "emulator/Match.h"

namespace emulator {

bool hasSkill(const Athlete&, SkillId) { return {}; }                   // TODO(P7)
const Skill* getSkill(const Athlete&, SkillId) { return {}; }           // TODO(P7)
const Skill* getCooldownSkill(const Athlete&, SkillId) { return {}; }   // TODO(P7)
bool hasBuff(const Athlete&, SkillId) { return {}; }                    // TODO(P7)
const Skill* getFirstBuffSkill(const Athlete&, SkillId) { return {}; }  // TODO(P7)
const EffectiveAbilities& getAbilities(const Athlete& athlete) {        // TODO(P7)
  if (!athlete.skill.effective) athlete.skill.effective = EffectiveAbilities{athlete.skill.init};
  return *athlete.skill.effective;
}
double getAbilitiesSum(const Athlete& athlete) { return athlete.skill.initSum; }   // TODO(P7)
EffectiveAbilities abilitiesWithBuff(const Athlete& athlete, SkillId, BuffKind) {  // TODO(P7)
  return getAbilities(athlete);
}
void castSkill(Athlete&, SkillId, std::optional<double>, std::optional<int>) {}  // TODO(P7)
void addBuff(Athlete&, SkillId, const Athlete&, BuffKind) {}                     // TODO(P7)
void addTalentBuff(Athlete&, TalentId) {}                                        // TODO(P7)
void removeBuffs(Athlete&, SkillId) {}                                           // TODO(P7)
void resetBuffs(Athlete&) {}                                                     // TODO(P7)
void updateBuffAndSkillRemainingTime(Athlete&) {}                                // TODO(P7)
void setCachedAbilitiesDirty(Athlete&) {}                                        // TODO(P7)
void enterField(Athlete&) {}                                                     // TODO(P7)
void keepShootOutSkills(Athlete&) {}                                             // TODO(P7)
bool isFullyMarked(const Athlete&) { return {}; }                                // TODO(P7)
void resetSkillDisabledStates(Athlete&) {}                                       // TODO(P7)

}  // namespace emulator
