// Deducts the `cost` in a server's reply from the player's account. If the cost is in another field, register
// a function that returns it:
//
//   COSTS({lotteryStake.path,
//          [](const Reply& placed) -> Value { return {{"type", "m"}, {"num", placed.val["m"]}}; }});
#pragma once

#include <string_view>

#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

struct CostRule {
  std::string_view path;
  Value (*costOf)(const Reply&);
  bool ignoresReplyCost = false;  // the reply's `cost` has another meaning
};

// Call this if a request has succeeded, but its reply was lost.
void deduct(const Value& cost, int requestNumber);

// For balances that the server sends outside a `cost`
void setBalanceFromServer(std::string_view currency, double newBalance);

// Returns how much of a currency a cost uses up. Call this before the cost is deducted, because some costs
// contain only the new balance.
double amountSpent(const Value& cost, std::string_view currency = "d");

}  // namespace club

#define COSTS(...) REGISTER(::club::CostRule, __VA_ARGS__)
