// Prices that both sides need: the client shows them, and the server charges them.
#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// Returns a price that rises with every purchase. The last step is the price of all further purchases.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

}  // namespace club

// Prices that neither tables nor replies contain. They are in diamonds, unless the name contains another
// currency.
namespace club::Prices {

inline constexpr int message = 5;  // for a message to everybody on the server, after the free messages
// Price for training a skill without a ticket, and the VIP level from which this is possible
inline constexpr int skillLevelPrice = 50, skillLevelMinVip = 3;
inline constexpr int guildName = 500;  // to found a guild, or to rename it
// The player pays one of these prices for the guild's daily sign-in.
inline constexpr int signInMoneyPrice = 10'000, signInDiamondPrice = 30;
// Prices for another match on the same day, and for a match without waiting
inline constexpr int ladderMatchPrice = 100, skipLadderBreakPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;  // to replace the goods in the wheel's store

}  // namespace club::Prices
