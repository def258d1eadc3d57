// Sells cards after a question:
//
//   if (co_await sellCards(chosen, "sale_player_tip")) ...  // the question has their number and price
//
// Afterwards the account has the money, and the cards are gone.
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

double salePrice(const std::vector<Value>& pcids);
Task<bool> sellCards(std::vector<Value> pcids, std::string question);

}  // namespace club
