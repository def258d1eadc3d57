// Fixed prices, and functions for prices that change
#pragma once

#include <algorithm>
#include <cmath>

#include "libs/Value.h"

namespace club {

// `steps` lists the prices of the first purchases. The last price also applies to all later purchases.
inline double priceAfterPurchases(double purchaseCount, const Value& steps) {
  const double last = static_cast<double>(steps.size()) - 1;
  return steps[std::min(std::floor(std::max(purchaseCount, 0.0)), last)].num();
}

// `coupon` is a row of the table `Coupon`. With a `discount` of 8, the player pays 80% of the price.
inline double priceWithCoupon(double fullPrice, const Value& coupon) {
  return fullPrice * coupon["discount"].num() / 10;
}

}  // namespace club

// In diamonds, unless the name says otherwise
namespace club::Prices {

inline constexpr int worldChatMessagePrice = 5;  // for a message to the whole server
inline constexpr int skillLevelPrice = 50, minVipLevelToBuySkillLevels = 3;
inline constexpr int guildNamePrice = 500;  // to found a guild, or to rename it
inline constexpr int guildSignInPriceInMoney = 10'000, guildSignInPriceInDiamonds = 30;
inline constexpr int extraLadderMatchPrice = 100, ladderBreakSkipPrice = 50;
inline constexpr int wheelStoreRefreshPrice = 100;
// To finish a building immediately: a diamond per minute
inline double constructionSkipPrice(double secondsLeft) { return std::ceil(secondsLeft / 60); }
// For the break before the next challenge of the final duel: 10 diamonds for every two minutes
inline double duelBreakSkipPrice(double secondsLeft) { return 10 * std::ceil(secondsLeft / 120); }

}  // namespace club::Prices
