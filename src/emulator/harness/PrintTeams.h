// Prints values of both teams side by side.
#pragma once

#include <cstdio>

#include "emulator/state/Team.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {

// The label must end with a space.
inline void printTeamValues(const char* label, double player, double opponent, const char* unit = "") {
  std::printf("%s%.14g%s : %.14g%s\n", label, player, unit, opponent, unit);
}

template <auto field>
double count(const Team& team) {
  return team.stats.*field;
}
inline double score(const Team& team) { return team.score; }
inline double shootOutScore(const Team& team) { return team.shootOutScore; }
inline double passing(const Team& team) { return getPassing(team); }
inline double possession(const Team& team) { return getPossession(team); }

}  // namespace emulator
