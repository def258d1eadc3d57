#include "emulator/skills/SkillTable.h"

#include "emulator/Match.h"

namespace emulator {

std::string_view skillIdText(SkillId) { return {}; }               // TODO(P7)
std::string_view skillName(SkillId) { return {}; }                 // TODO(P7)
std::optional<SkillId> findSkill(std::string_view) { return {}; }  // TODO(P7)
int talentNumber(TalentId) { return {}; }                          // TODO(P7)
std::optional<TalentId> findTalent(int) { return {}; }             // TODO(P7)
double probability(SkillId) { return {}; }                         // TODO(P7)
double factor(const Skill&) { return {}; }                         // TODO(P7)
double addRatio(const Skill&) { return {}; }                       // TODO(P7)

}  // namespace emulator
