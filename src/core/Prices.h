// Prices that the client shows and the server charges.
#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// `steps` has the price of each purchase. The last one also applies to all later purchases.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

}  // namespace club

// In diamonds, unless the name says otherwise. All other prices come from tables or replies.
namespace club::Prices {

inline constexpr int message = 5;  // for a message to the whole server, after the free ones
// Price and VIP level required for training a skill without a ticket
inline constexpr int skillTrainingPrice = 50, skillTrainingMinVipLevel = 3;
inline constexpr int guildName = 500;  // for founding or renaming a guild
// The guild's daily sign-in costs money or diamonds. The player chooses.
inline constexpr int guildSignInMoneyPrice = 10'000, guildSignInDiamondPrice = 30;
// Prices of another ladder match on the same day, and of skipping the break between matches
inline constexpr int extraLadderMatchPrice = 100, ladderBreakSkipPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;

}  // namespace club::Prices
