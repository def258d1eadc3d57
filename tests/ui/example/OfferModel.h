// An offer that the shop makes for a while: {price, left}. It lives in the store, and the model is a
// short-lived view over it.
#pragma once

#include "core/EventSystem.h"
#include "core/Store.h"

namespace club {

inline constexpr Event<> OfferModel_Changed{"OfferModel_Changed"};

struct OfferModel {
  const Value data = cache().get("offer");  // the store's own record, absent when there is no offer

  double price() const { return data["price"].num(); }
  double secondsLeft() const { return data["left"].num(); }

  void pass(double seconds) const { data.set("left", secondsLeft() - seconds); }
  void lower(double by) const {
    data.set("price", price() - by);
    send(OfferModel_Changed);
  }
};

}  // namespace club
