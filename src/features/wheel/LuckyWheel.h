// The lucky wheel's data: spins, prizes, and coupons that lower the price of a footballer
#pragma once

#include "features/activities/Activity.h"
#include "tessel/Screen.h"

namespace club::wheel {

inline constexpr Scene<void()> CouponStore{"ui/controllers/activity/content/DiscountStoreCtrl"};

struct LuckyWheel {
  Value data;                   // {restTimes, restRefreshTimes, wheel, store, treasure}
  static LuckyWheel current();  // `data` is absent if no wheel event is active

  double spinsLeft() const { return data["restTimes"].num(); }
  double storeRefreshesLeft() const { return data["restRefreshTimes"].num(); }
  std::vector<Value> prizes() const;
  double coupons(const Value& id) const { return data["treasure"]["coupon"][id.text()].num(); }
  void update(const Value& reply) const;
};

std::string couponIcon(const Value& id);

}  // namespace club::wheel
