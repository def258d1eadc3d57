// Checks whether the player can pay for an action, and shows a message if not:
//
//   if (!co_await requireBalance(offer["price"])) co_return;                       // in diamonds
//   if (!co_await requireBalance(40, "blackM")) co_return;
//   if (!co_await requireMatchCost({.energy = 10, .tickets = 1})) co_return;
#pragma once

#include <string>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// `shortageMessage` is the message for a player who can't pay. By default, this is the currency's own message.
// If the currency has none, the result is always true, and the server checks the balance.
Task<bool> requireBalance(Value price, std::string currency = "d", std::string shortageMessage = "");

struct MatchCost {
  double energy = 0;
  int tickets = 0;
  std::string title = "quest_title";

  bool needsMoreEnergy() const;
  bool needsMoreTickets() const;
};
Task<bool> requireMatchCost(MatchCost cost);

// `privilege` is a column of the table `VIP`.
int nextVipLevelWithMore(const std::string& privilege);  // 0 if there is none
// Returns false only if no higher VIP level offers more of `privilege`.
Task<bool> offerVipUpgradeIfAny(std::string privilege, std::string text, std::string title = "tips");

}  // namespace club
