// Deducts the `cost` of every successful reply, so features don't need to. If a reply has the cost in another
// field, add a row beside the feature's requests that returns it in one of the formats in Cost.cpp:
//
//   COSTS({req::lotteryStake.path,
//          [](const Reply& placed) -> Value { return {{"type", "m"}, {"num", placed.val["m"]}}; }});
//
// The account changes after the reports have been sent, but before the request's caller continues.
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

// Deducts the cost of a request whose reply was lost. `requestNumber` prevents a second deduction if a later
// balance already includes the cost.
void deduct(const Value& cost, int requestNumber);

void setBalanceFromServer(std::string_view currency,
                          double left);  // for balances that aren't part of a `cost`

// Returns how much of a currency a cost uses up. Call this before the account changes.
double amountSpent(const Value& cost, std::string_view currency = "d");

}  // namespace club

#define COSTS(...) REGISTER(::club::CostRule, __VA_ARGS__)
