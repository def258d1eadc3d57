// Sells cards of the club for money, once the player is sure:
//
//   if (co_await sellCards(chosen, "sale_player_tip")) ...  // asks with their number and worth
//
// The account has the money then, and the cards are gone.
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

double salePrice(const std::vector<Value>& pcids);
Task<bool> sellCards(std::vector<Value> pcids, std::string question);

}  // namespace club
