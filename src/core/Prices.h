#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// The last price also applies to all later purchases.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

}  // namespace club

// Prices in diamonds, unless the name says otherwise. All others come from tables or replies.
namespace club::Prices {

inline constexpr int message = 5;  // for a message to the whole server, after the free ones
inline constexpr int skillTrainingPrice = 50, skillTrainingMinVipLevel = 3;
inline constexpr int guildName = 500;
inline constexpr int guildSignInMoneyPrice = 10'000, guildSignInDiamondPrice = 30;
inline constexpr int extraLadderMatchPrice = 100, ladderBreakSkipPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;

}  // namespace club::Prices
