// Deducts the costs of requests. A listener deducts the `cost` of every successful reply, so features don't
// do this. Some replies have the cost in another field, or leave the calculation to the client. For these, a
// row beside the feature's requests returns the cost in one of the formats in Cost.cpp:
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

struct CustomCost {
  std::string_view path;
  Value (*costOf)(const Reply&);
  bool ignoresReplyCost = false;  // true: ignores the reply's `cost`, which has another meaning
};

// Deducts the cost of a request whose reply was lost, after another reply has shown that the server carried
// out the request. `requestNumber` prevents a second deduction if a later balance already includes the cost.
void deduct(const Value& cost, int requestNumber);

void setBalanceFromServer(std::string_view currency,
                          double left);  // for balances outside a `cost`

// Returns the amount of a currency that a cost takes. Call this function before the account changes.
double spentAmount(const Value& cost, std::string_view currency = "d");

}  // namespace club

#define COSTS(...) REGISTER(::club::CustomCost, __VA_ARGS__)
