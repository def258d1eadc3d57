// What a reply says that something has cost. The server tells it in many ways; this knows them all.
//
//   const Reply bought = co_await req::useItem(id, 1);
//   if (!bought.success) co_return;
//   takeCost(bought.val["cost"]);
//
// Things and balances are told as what is left, so that nothing is taken twice. For half a second nothing can be
// touched.
#pragma once

#include <string_view>

#include "libs/Value.h"

namespace club {

void takeCost(const Value& cost);

// How much of a currency it takes. Reports ask before the account has changed.
double spentIn(const Value& cost, std::string_view currency = "d");

}  // namespace club
