// Deducts the `cost` of every successful reply, so features don't need to. If a reply has the cost in another
// field, the feature registers a function that returns it in one of the formats in Cost.cpp:
//
//   COSTS({req::lotteryStake.path,
//          [](const Reply& placed) -> Value { return {{"type", "m"}, {"num", placed.val["m"]}}; }});
//
// The cost is deducted after the analytics reports have been sent, but before the request's caller continues.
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

// Call this if the reply to a request was lost. Deducts nothing if the reply to a later request has already
// updated the balance.
void deduct(const Value& cost, int requestNumber);

// For balances that the server sends outside a `cost`
void setBalanceFromServer(std::string_view currency, double left);

// Returns how much of a currency a cost uses up. Call this before the cost is deducted, because some costs
// contain only the new balance.
double amountSpent(const Value& cost, std::string_view currency = "d");

}  // namespace club

#define COSTS(...) REGISTER(::club::CostRule, __VA_ARGS__)
