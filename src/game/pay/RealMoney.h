// Purchases with real money, through the device's app store. If there is no store, the game server gets a
// test payment, which it accepts or refuses.
//
//   const auto offer = std::make_shared<MoneyOffer>();
//   offer->id = row["ID"], offer->name = row["name"].text(), offer->price = row["fee"];
//   const Value arrived = co_await buyForRealMoney(*offer);
//   if (arrived.isAbsent()) co_return;  // the player hasn't paid
//
// A purchase may take minutes, and continues if the screen closes. When `buyForRealMoney` returns, the
// account already has the goods.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

inline constexpr Event<> Charge_Success{"Charge_Success"};

struct MoneyOffer : SharedObject {
  Value id, price;
  std::string name, displayPrice;
  bool isGiftBox = false;
  bool isOfAge = true;
  Deferred<Value> arrived;  // the device's store sets this to the server's reply
};

// Returns an absent value if the player hasn't paid.
Deferred<Value> buyForRealMoney(const MoneyOffer& offer);
bool hasAppStore();
Task<Value> makeTestPayment(std::shared_ptr<MoneyOffer> offer);

Value grantBoughtBox(const Value& reply);

}  // namespace club
