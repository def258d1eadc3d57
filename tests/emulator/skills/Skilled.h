// Athletes with skills, for tests: the sample match, in which the given athletes have learned something.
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

// The athlete's own skill gives him its buff.
inline void teach(Athlete& athlete, SkillId skill, double level = 1) {
  if (!hasSkill(athlete, skill)) learnSkill(athlete, skill, level);
}

}  // namespace emulator
