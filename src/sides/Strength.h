// The strength of a computer team in a match, and the team power that players see.
#pragma once

namespace club::sides {

inline constexpr int starters = 11;

// Average sum of a footballer's five attributes in most computer clubs. In a match, the attributes are
// multiplied by the opponent's difficulty, so one squad can serve stages of any strength.
inline constexpr int attributeSumPerFootballer = 120;

struct Strength {
  int difficulty;  // percentage of the footballers' own attributes
  int skillNumber;
  int skillLv;
};

// This formula also gives the `power` of match skills in the table `Skills`.
double skillFactor(int skillNumber, int skillLv);

int teamPower(const Strength& strength, int attributes = attributeSumPerFootballer);

int difficultyFor(double power, int skillNumber, int skillLv);

}  // namespace club::sides
