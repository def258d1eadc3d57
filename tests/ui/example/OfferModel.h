// What the shop offers today: {offers: [{ID, name, price, sold}], left}. It lives in the store, and the model
// is a short-lived view over it.
#pragma once

#include "core/EventSystem.h"
#include "core/Store.h"

namespace club {

inline constexpr Event<> OfferModel_Changed{"OfferModel_Changed"};

struct OfferModel {
  const Value data = cache().get("offers");  // the store's own record

  static void initWithProtocol(const Value& reply) { cache().setLocalData("offers", reply); }
  Value offers() const { return data["offers"]; }

  static void buy(const Value& offer) {
    offer.set("sold", true);
    send(OfferModel_Changed);
  }
};

}  // namespace club
