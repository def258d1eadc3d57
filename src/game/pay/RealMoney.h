// What is bought for real money. The device's own store sells it; where there is none, the game server takes
// a test payment or refuses it.
//
//   Offer offer;
//   offer.id = row["ID"], offer.name = row["name"].text(), offer.price = row["fee"];
//   const Value arrived = co_await buyForRealMoney(offer);
//   if (arrived.absent()) co_return;  // he hasn't paid, or no longer waits for it
//
// That may take minutes. It goes on by itself, and by then the account has what was paid for, whatever has
// become of the screen. Several may be under way.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

inline constexpr Event<> Charge_Success{"Charge_Success"};  // diamonds or a month card have arrived

struct MoneyOffer : Shared {
  Value id, price;
  std::string name, shownPrice;  // as its page writes them
  bool isGiftBox = false;        // else diamonds, or a card that brings some every day
  bool isOfAge = true;           // the player says so
  Deferred<Value> arrived;       // for the device's store: what the server says of the paid order
};

// Of a gift box it answers what lay in it.
Deferred<Value> buyForRealMoney(const MoneyOffer& offer);
bool hasDeviceStore();  // and tells the player how it went
Task<Value> makeTestPayment(
    std::shared_ptr<MoneyOffer> offer);  // what the server says of it; absent if it refuses

// Gives what a reply says of a gift box that was bought, however it was paid for, and answers that.
Value openBoughtBox(const Value& reply);

}  // namespace club
