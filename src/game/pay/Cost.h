// What requests cost. One listener deducts the `cost` of every successful reply, in whatever form the server writes
// it, so no feature does. Where a server tells the cost elsewhere in its reply, or leaves it to the client, a row
// beside the feature's requests returns it in one of those forms:
//
//   COSTS({req::lotteryStake.path,
//          [](const Reply& placed) -> Value { return {{"type", "m"}, {"num", placed.val["m"]}}; }});
//
// The account changes after the reports have been sent, and before anybody else gets the reply.
#pragma once

#include <string_view>

#include "libs/Registered.h"
#include "tessel/Request.h"

namespace club {

struct CostElsewhere {
  std::string_view path;
  Value (*costOf)(const Reply&);
  bool replacesCost = false;  // the reply's `cost` means something else
};

// The cost of a request whose answer was lost, once something else shows that the server has acted. Requests have
// numbers, as a balance that was told meanwhile contains this cost.
void deduct(const Value& cost, int requestNumber);

void setKnownBalance(std::string_view currency, double left);  // told by something else than a `cost`

// How much of a currency a cost takes. Reports ask before the account has changed.
double spentIn(const Value& cost, std::string_view currency = "d");

}  // namespace club

#define COSTS(...) REGISTER(::club::CostElsewhere, __VA_ARGS__)
