// The lucky wheel's record, and the coupons that it brings: each takes something off the price of a player.
#pragma once

#include "features/activities/Activity.h"
#include "tessel/Screen.h"

namespace club::wheel {

inline constexpr Scene<void()> CouponStore{"ui/controllers/activity/content/DiscountStoreCtrl"};

struct LuckyWheel {
  Value data;                 // {restTimes, restRefreshTimes, wheel, store, treasure}
  static LuckyWheel known();  // absent while none is on

  double turns() const { return data["restTimes"].num(); }
  double renewals() const { return data["restRefreshTimes"].num(); }
  std::vector<Value> prizes() const;
  double coupons(const Value& id) const { return data["treasure"]["coupon"][id.text()].num(); }
  void take(const Value& reply) const;  // what a request has changed
};

std::string couponIcon(const Value& id);

}  // namespace club::wheel
