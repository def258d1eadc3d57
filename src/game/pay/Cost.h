// What a reply says that something has cost. The server tells it in many ways; this knows them all.
//
//   const Reply bought = co_await req::useItem(id, 1);
//   if (!bought.success) co_return;
//   deductCost(bought.val["cost"]);
//
// Things and balances are told as what is left, so that nothing is taken twice.
#pragma once

#include <string_view>

#include "libs/Value.h"

namespace club {

void deductCost(const Value& cost);
void setKnownBalance(std::string_view currency, double left);  // as the server has told it

// The cost of what he doesn't wait for. He may pay for something else before its answer comes, and the balance
// that he reads then has this cost in it already.
//
//   const LateCost cost;
//   const Reply sent = co_await req::sendWorldMessage(words).telling();
//   if (sent.success) cost.take(sent.val["cost"]);
class LateCost {
 public:
  LateCost();
  void take(const Value& cost) const;

 private:
  int startedAfterRequest_;  // how many balances had been told by then
};

// How much of a currency it takes. Reports ask before the account has changed.
double spentIn(const Value& cost, std::string_view currency = "d");

}  // namespace club
