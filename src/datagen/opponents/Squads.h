// The squads of computer players: sixteen men, of whom eleven start and five make room for the second eleven.
// Those of the 64 clubs are the clubs', and data/source/Squads.json lists the others.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Strength.h"

namespace club::datagen {

inline constexpr int squadSize = 16;
inline constexpr std::array positionsWithSubstitute = {11, 9, 5, 3, 1};  // of the players 12 to 16
inline constexpr const char* secondTeamSuffix = "B";                     // follows the squad's key
inline constexpr const char* allStarsSuffix = "Stars";                   // follows the country

struct Squad {
  std::string key;  // and two digits: the ids of its players, in the order of the formation's positions
  std::string country;
  int formation;
  int attributes;        // what the five of each player add up to
  int quality;           // shown by his card
  std::string tutorial;  // the tutorial match knows the same men by this and a number without a zero
  std::string cardId(int number) const { return key + twoDigits(number); }
};

std::vector<Squad> clubSquads(World& world);
std::vector<Squad> squads(World& world);  // these and all others

// Position numbers of a formation, as texts; the goalkeeper's is the last.
std::vector<std::string> positionsOf(World& world, int formation);

}  // namespace club::datagen
