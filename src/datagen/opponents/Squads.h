// The squads of computer-controlled teams
#pragma once

#include <array>
#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Strength.h"

namespace club::datagen {

inline constexpr int squadSize = 16;
// In the second team, substitutes take the places of these starters.
inline constexpr std::array replacedStarters = {11, 9, 5, 3, 1};
inline constexpr const char* secondTeamSuffix = "B";
inline constexpr const char* allStarsSuffix = "Stars";

struct Squad {
  std::string key;
  std::string country;
  int formation;
  int averageAttributeSum;  // of the eleven starters
  int quality;
  // Prefix of the footballers' ids in the tutorial match
  std::string tutorialCardIdPrefix;
  std::string cardId(int number) const { return key + twoDigits(number); }
};

std::vector<Squad> clubSquads(World& world);
std::vector<Squad> squads(World& world);  // also includes the squads in data/source/Squads.json

// The last position is the goalkeeper's.
std::vector<std::string> positionsInFormation(World& world, int formation);

}  // namespace club::datagen
