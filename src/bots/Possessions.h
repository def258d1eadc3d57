// Everything that a touch can use up: money, footballers, items and event items, as the server knows them.
//
//   const Possessions before = possessionsOf(client.clubState);
//   tap(button);
//   usedUp(before, possessionsOf(client.clubState));  // {"item 1003"}
#pragma once

#include <map>
#include <string>
#include <vector>

#include "libs/Value.h"

namespace club::bots {

using Possessions = std::map<std::string, double>;

Possessions possessionsOf(const Value& club);
// Ignores energy, because it refills.
std::vector<std::string> usedUp(const Possessions& before, const Possessions& after);

}  // namespace club::bots
