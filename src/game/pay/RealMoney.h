// Purchases with real money, through the device's store. Without such a store, the game server accepts a test
// payment or refuses it.
//
//   const auto offer = std::make_shared<MoneyOffer>();
//   offer->id = row["ID"], offer->name = row["name"].text(), offer->price = row["fee"];
//   const Value arrived = co_await buyForRealMoney(*offer);
//   if (arrived.isAbsent()) co_return;  // the player hasn't paid
//
// A purchase may take minutes, and continues without the screen. When the function returns, the account
// already has the goods. Several purchases may run at the same time.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

inline constexpr Event<> Charge_Success{"Charge_Success"};  // sent when diamonds or a month card have arrived

struct MoneyOffer : Shared {
  Value id, price;
  std::string name, shownPrice;  // as shown on the page
  bool isGiftBox = false;        // false: diamonds, or a month card that gives diamonds every day
  bool isOfAge = true;           // false if the player has said that he is under 18
  Deferred<Value> arrived;       // for the device's store: set to the server's reply about the paid order
};

// Returns the contents of a gift box, or the server's reply about diamonds. Absent if the player hasn't paid.
Deferred<Value> buyForRealMoney(const MoneyOffer& offer);
bool hasDeviceStore();  // a device's store also informs the player about the result
// Returns the server's reply, or absent if the server refuses the payment.
Task<Value> makeTestPayment(std::shared_ptr<MoneyOffer> offer);

// Grants the contents of a gift box that was paid for in any way, and returns them.
Value openBoughtBox(const Value& reply);

}  // namespace club
