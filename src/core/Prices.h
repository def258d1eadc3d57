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

// Prices that are in no table and no reply. They are in diamonds, unless the name has another currency.
namespace club::Prices {

inline constexpr int message = 5;  // to everybody on the server, when no free message is left
// To train a skill without a ticket, which is possible from this VIP level on
inline constexpr int skillLevelPrice = 50, skillLevelMinVip = 3;
inline constexpr int guildName = 500;  // to found a guild, or to rename it
// For the guild's daily sign-in. The player pays one of these prices.
inline constexpr int signInMoneyPrice = 10'000, signInDiamondPrice = 30;
// For another match on the same day, and for a match without waiting
inline constexpr int ladderMatchPrice = 100, skipLadderBreakPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;  // to replace the goods in the wheel's store

}  // namespace club::Prices
