// Asked before something is spent. Who has too little is told so, and led to where there is more; then he has
// to begin anew.
//
//   if (!co_await affordable(offer["price"])) co_return;                       // in diamonds
//   if (!co_await affordable(40, "blackM")) co_return;
//   if (!co_await canPay({.energy = 10, .tickets = 1})) co_return;
//   if (!co_await offerVip("leagueBuys", "league_tip")) showToast("match_time_is_zero");
#pragma once

#include <string>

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

  bool needsEnergy() const;
  bool needsTickets() const;
};
Task<bool> canPay(MatchCost cost);

// The next VIP level that brings more of something, which is a column of the table `VIP`, or 0
int nextVipLevelWithMore(const std::string& privilege);
// Offers that level. Answers false if there is none.
Task<bool> offerVip(std::string privilege, std::string text, std::string title = "tips");

}  // namespace club
