// Helpers for tests of skills.
#pragma once

#include <initializer_list>

#include "emulator/TestMatch.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"

namespace emulator {

inline void learn(AthleteRecord& athlete, std::initializer_list<SkillRecord> skills) {
  athlete.skills.assign(skills);
}

inline int buffsOf(const Athlete& athlete, SkillId skill) {
  int count = 0;
  for (const Buff& buff : athlete.skill.buffs) count += !buff.isOver && buff.skill == skill;
  return count;
}

// Adds the skill if the athlete doesn't have it yet.
inline void teach(Athlete& athlete, SkillId skill, double level = 1) {
  if (!hasSkill(athlete, skill)) addSkill(athlete, skill, level);
}

}  // namespace emulator
