// The squads of computer clubs. Sixteen footballers form a squad: eleven starters and five substitutes for
// the second eleven. Each of the 64 clubs has a squad. data/source/Squads.json lists additional squads.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Strength.h"

namespace club::datagen {

inline constexpr int squadSize = 16;
// The footballers 12 to 16 play in the positions of these starters
inline constexpr std::array replacedStarters = {11, 9, 5, 3, 1};
inline constexpr const char* secondTeamSuffix = "B";    // comes after the squad's key
inline constexpr const char* allStarsSuffix = "Stars";  // comes after the country

struct Squad {
  // The ids of the footballers are this key and two digits, in the order of the formation's positions.
  std::string key;
  std::string country;
  int formation;
  int attributes;  // sum of each footballer's five attributes
  int quality;     // quality of the footballers' cards
  // Prefix of the footballers' ids in the tutorial match. In these ids, numbers have no leading zero
  std::string tutorial;
  std::string cardId(int number) const { return key + twoDigits(number); }
};

std::vector<Squad> clubSquads(World& world);
std::vector<Squad> squads(World& world);  // all squads

// Returns the position numbers of a formation. The last one is the goalkeeper's.
std::vector<std::string> positionsOf(World& world, int formation);

}  // namespace club::datagen
