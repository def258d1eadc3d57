// Prices that the client shows and the server charges.
#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// Returns the price of the next purchase. `steps` contains the prices of the first purchases. The last of
// these prices also applies to all further purchases.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

}  // namespace club

// Prices that neither tables nor replies contain. They are in diamonds, unless the name contains another
// currency.
namespace club::Prices {

inline constexpr int message = 5;  // price of a message to everybody on the server, after the free messages
// Price for training a skill without a ticket, and the VIP level from which this is possible
inline constexpr int skillTrainingPrice = 50, skillTrainingMinVip = 3;
inline constexpr int guildName = 500;  // price for founding or renaming a guild
// The player pays one of these prices for the guild's daily sign-in.
inline constexpr int guildSignInMoneyPrice = 10'000, guildSignInDiamondPrice = 30;
// Prices for playing another ladder match on the same day, and for skipping the break between two matches
inline constexpr int ladderMatchPrice = 100, skipLadderBreakPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;  // price for replacing the goods in the wheel's store

}  // namespace club::Prices
