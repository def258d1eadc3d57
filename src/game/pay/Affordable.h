// Checks before something is spent. If the player has too little, he is told so, and can open the screen
// where he gets more. Then he has to start again.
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

// `shortage` replaces the currency's usual text.
Task<bool> affordable(Value price, std::string currency = "d", std::string shortage = "");

// The cost of a match, and for a sweep also tickets
struct MatchCost {
  double energy = 0;
  int tickets = 0;
  std::string title = "quest_title";

  bool needsEnergy() const;
  bool needsTickets() const;
};
Task<bool> canPay(MatchCost cost);

// The next VIP level that has more of a privilege, which is a column of the table `VIP`; or 0
int nextVipLevelWithMore(const std::string& privilege);
// Offers this level to the player. Returns false if there is none.
Task<bool> offerVip(std::string privilege, std::string text, std::string title = "tips");

}  // namespace club
