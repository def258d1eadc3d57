// What the shop offers today. The store owns the record; the model is a short-lived view over it, and tells
// of changes by an event.
#pragma once

#include "core/EventSystem.h"
#include "core/Store.h"
#include "tessel/Screen.h"
#include "tessel/control/Timer.h"

namespace club::offers {

inline constexpr Scene<void(Value place)> Today{"ui/controllers/offers/TodayCtrl"};  // of the list

namespace offer {
inline constexpr Field<Value> id{"ID"};
inline constexpr Field<std::string> name{"name"};
inline constexpr Field<double> price{"price"};
inline constexpr Field<bool> sold{"sold"};
}  // namespace offer

struct Offers {
  static constexpr Event<> Changed{"Offers_Changed"};

  const Value data = cache().get("offers");

  static void take(const Value& reply) {
    reply.set("ends", endOf(reply["left"]));
    cache().setLocalData("offers", reply);
  }
  Value list() const { return data["list"]; }

  static void bought(const Value& one) {
    one.set(offer::sold, true);
    send(Changed);
  }
};

}  // namespace club::offers
