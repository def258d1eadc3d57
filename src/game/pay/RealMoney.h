// What is bought for real money. Where the device's own store sells it, a screen hands its offer over:
//
//   if (natevt().trig(native::HasPurchaseSystem).truth()) {
//     Offer offer;
//     offer.id = row["id"], offer.name = row["name"].text(), offer.price = row["fee"];
//     offer.bought = [this](const Value&) { showNormalPrice(); };
//     offerForMoney("Do_Pay", offer);
//   }
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/EventSystem.h"
#include "host/NativeEvents.h"

namespace club {

inline constexpr Event<> Charge_Success{"Charge_Success"};  // diamonds or a month card have arrived

struct Offer : Shared {
  Value id, price;
  std::string name;
  std::function<void(const Value& contents)> bought;  // once it has arrived: what lay in a gift box
};

// "Do_Pay" for diamonds and month cards, "Do_Pay_Special" for gift boxes. Several may be under way.
inline void offerForMoney(const char* how, const Offer& offer) {
  natevt().trig(how, std::make_shared<Offer>(offer));
}

}  // namespace club
