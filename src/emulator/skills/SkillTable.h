// All skills as a table: their ids, chances, values by level and the buffs they give.
#pragma once

#include <optional>
#include <string_view>

#include "emulator/skills/Buff.h"

namespace emulator {

std::string_view skillIdText(SkillId skill);  // "A01"
std::string_view skillName(SkillId skill);    // "SlidingTackle"
std::optional<SkillId> findSkill(std::string_view idText);

int talentNumber(TalentId talent);  // 114
std::optional<TalentId> findTalent(int number);

// The value of a pair at a level: the first at level 1, the second at level 100.
constexpr double lerpLevel(double first, double second, double level) {
  return first + (second - first) / 99 * (level - 1);
}

double probability(SkillId skill);  // with which it fires where its trigger draws
double factor(
    const Skill& skill);  // the strength that the duel formulas multiply with a base ability or their sum
double addRatio(const Skill& skill);  // the share of all abilities that it adds; what its cast reports

// Marking can't disable the skills of captains, set pieces and the mind.
constexpr bool canBeMarked(SkillId skill) {
  return !(skill >= SkillId::TeamLeader && skill <= SkillId::KnifeGuard) && skill < SkillId::SelfConfidence;
}

}  // namespace emulator
