// The strength of a computer side in a match, and the team power on the screens.
#pragma once

namespace club::sides {

inline constexpr int starters = 11;

// The average sum of a footballer's five attributes in most computer clubs. In a match, the attributes are
// multiplied by the opponent's difficulty and divided by 100. So one squad can serve stages of any strength.
inline constexpr int attributeSumPerFootballer = 120;

struct Strength {
  int difficulty;   // in per cent of the footballers' own attributes
  int skillNumber;  // number of skills that each footballer uses
  int skillLv;      // level of these skills; level 0 means no skills
};

// Returns the factor by which skills increase a team's power. In the table `Skills`, the `power` of match
// skills follows the same formula.
double skillFactor(int skillNumber, int skillLv);

int teamPower(const Strength& strength, int attributes = attributeSumPerFootballer);

// Returns the difficulty that gives a side this power.
int difficultyFor(double power, int skillNumber, int skillLv);

}  // namespace club::sides
