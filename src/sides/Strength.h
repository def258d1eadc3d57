// How strong a computer side is in a match, and the team power that the screens show for it.
#pragma once

namespace club::sides {

inline constexpr int starters = 11;

// The five attributes of a club's player add up to this. Who sets up a match multiplies them by the
// opponent's difficulty and divides by 100, so that one squad serves stages of any strength.
inline constexpr int attributesPerClub = 120;

struct Strength {
  int difficulty;   // in hundredths of its players' own attributes
  int skillNumber;  // skills that each player uses,
  int skillLv;      // and their level; at level 0 they have none yet
};

// What a team gains by its skills: as much as an event skill's `power` tells.
double skillFactor(int skillNumber, int skillLv);

int powerOf(const Strength& strength, int attributes = attributesPerClub);

// The difficulty that gives this power.
int difficultyFor(double power, int skillNumber, int skillLv);

}  // namespace club::sides
