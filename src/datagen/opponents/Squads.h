// The squads of computer-controlled clubs: eleven starters, and five substitutes for the second eleven.
// data/source/Squads.json adds squads for special uses, such as the tutorial.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Strength.h"

namespace club::datagen {

inline constexpr int squadSize = 16;
// Footballers 12 to 16 replace these starters in the second eleven
inline constexpr std::array replacedStarters = {11, 9, 5, 3, 1};
inline constexpr const char* secondTeamSuffix = "B";
inline constexpr const char* allStarsSuffix = "Stars";

struct Squad {
  // A footballer's id is this key and two digits. The numbers follow the order of the formation's positions.
  std::string key;
  std::string country;
  int formation;
  int attributes;  // sum of a footballer's five attributes
  int quality;
  // In the tutorial match, footballers' ids are this prefix and a number without a leading zero
  std::string tutorial;
  std::string cardId(int number) const { return key + twoDigits(number); }
};

std::vector<Squad> clubSquads(World& world);
std::vector<Squad> squads(World& world);

// Returns position numbers. The last one is the goalkeeper's.
std::vector<std::string> positionsInFormation(World& world, int formation);

}  // namespace club::datagen
