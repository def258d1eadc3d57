// The strength of a computer team in a match, and the team power that players see.
#pragma once

#include "rules/MatchConstants.h"

namespace club::sides {

inline constexpr int starters = match::starterCount;

inline constexpr int defaultAttributeSum = 120;

// A skill raises a team's power by `powerPerSkillLevel` * (skill level + `skillLevelOffset`), in units of 0.01%.
inline constexpr int powerPerSkillLevel = 125, skillLevelOffset = 10;

struct Strength {
  int difficulty;  // in percent; multiplies the footballers' attributes
  int skillNumber;
  int skillLv;
};

// Returns the factor by which match skills raise a team's power.
double skillFactor(int skillNumber, int skillLv);

int teamPower(const Strength& strength, int attributeSum = defaultAttributeSum);

int difficultyFor(double wantedPower, int skillNumber, int skillLv);

}  // namespace club::sides
