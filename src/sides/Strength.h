// The strength of a computer team in a match, and the team power that players see.
#pragma once

namespace club::sides {

inline constexpr int starters = 11;

// Average sum of a footballer's five attributes in most computer clubs. In a match, the attributes are
// multiplied by the stage's difficulty, so the same squad can appear in easy and hard stages.
inline constexpr int attributeSumPerFootballer = 120;

struct Strength {
  int difficulty;  // in percent; multiplies the footballers' attributes
  int skillNumber;
  int skillLv;
};

// Returns the factor by which match skills raise a team's power. The bonus for each skill is the same as
// `power` in the table `Skills`.
double skillFactor(int skillNumber, int skillLv);

int teamPower(const Strength& strength, int attributes = attributeSumPerFootballer);

int difficultyFor(double power, int skillNumber, int skillLv);

}  // namespace club::sides
