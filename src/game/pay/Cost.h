// Deducts costs that a reply reports. The server uses many formats, and this handles all of them.
//
//   const Reply bought = co_await req::useItem(id, 1);
//   if (!bought.success) co_return;
//   deductCost(bought.val["cost"]);
//
// Most costs are sent as what is left, so that nothing is deducted twice.
#pragma once

#include <string_view>

#include "libs/Value.h"

namespace club {

void deductCost(const Value& cost);
void setKnownBalance(std::string_view currency, double left);  // a balance that the server has sent

// The cost of a request that runs in the background. The player may pay for something else before its reply
// comes. The balance in that later payment already includes this cost, so it must not be deducted again.
//
//   const LateCost cost;
//   const Reply sent = co_await req::sendWorldMessage(words).asMessage();
//   if (sent.success) cost.take(sent.val["cost"]);
class LateCost {
 public:
  LateCost();
  void take(const Value& cost) const;

 private:
  int startedAfterRequest_;  // how many balances had been received when the request began
};

// The amount of a currency in a cost. Call it before `deductCost`, because it may need the old balance.
double spentIn(const Value& cost, std::string_view currency = "d");

}  // namespace club
