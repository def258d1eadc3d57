// Asked before something is spent. Who has too little is told so, and led to where there is more; then he has
// to begin anew.
//
//   if (!co_await affordable(offer["price"])) co_return;                       // in diamonds
//   if (!co_await affordable(40, "blackM")) co_return;
//   if (!co_await hasFor({.energy = 10, .tickets = 1})) co_return;
//   if (!co_await offerVip({7, 11}, "league_tip")) showToast("match_time_is_zero");
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// A text of the caller's may take the usual one's place.
Task<bool> affordable(Value price, std::string currency = "d", std::string shortage = "");

// What a match costs, and a rush besides
struct MatchCost {
  double energy = 0;
  int tickets = 0;
  std::string title = "quest_title";
};
Task<bool> hasFor(MatchCost cost);

// The VIP levels that allow more of something, rising. Answers false if he has reached the last of them.
Task<bool> offerVip(std::vector<int> levels, std::string text, std::string title = "tips");

}  // namespace club
