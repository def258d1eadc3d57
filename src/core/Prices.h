// Prices that both sides have to know: the player reads them, and the server takes them.
#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// Of what becomes dearer with every purchase. The last step holds for all that follow.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

}  // namespace club

// Those that stand in no table, and that no answer tells beforehand. In diamonds, where no other currency is named.
namespace club::Prices {

inline constexpr int message = 5;                                // to all on the server, once none is free
inline constexpr int skillLevelPrice = 50, skillLevelVip = 3;    // without a ticket, from this VIP level on
inline constexpr int guildName = 500;                            // to found a guild, or to rename it
inline constexpr int signInMoney = 10'000, signInDiamonds = 30;  // with the guild: either will do
inline constexpr int ladderMatchPrice = 100,
                     ladderBreakPrice = 50;    // another match today, and no rest before it
inline constexpr int wheelRenewalPrice = 100;  // to see others in the wheel's store

}  // namespace club::Prices
