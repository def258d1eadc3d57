// Asks for confirmation, sells the cards, and updates the account:
//
//   if (co_await sellCards(chosen, "sale_player_tip")) ...
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

double salePrice(const std::vector<Value>& pcids);
Task<bool> sellCards(std::vector<Value> pcids, std::string questionKey);

}  // namespace club
