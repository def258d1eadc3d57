// The sample match with additional skills for given athletes.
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

// Gives the athlete the buff of his own skill.
inline void teach(Athlete& athlete, SkillId skill, double level = 1) {
  if (!hasSkill(athlete, skill)) addSkill(athlete, skill, level);
}

}  // namespace emulator
