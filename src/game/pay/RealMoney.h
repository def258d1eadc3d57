// Purchases with real money:
//
//   RealMoneyOffer offer;
//   offer.id = row["ID"], offer.name = row["name"].text(), offer.price = row["fee"];
//   const Value delivery = co_await buyWithRealMoney(offer);  // adds the goods to the account
//   if (delivery.isAbsent()) co_return;  // the player hasn't paid
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "tessel/Request.h"

namespace club {

inline constexpr Endpoint vipInfo{"store/vipinfo"};
inline constexpr Endpoint buyGiftBox{"store/buyGiftBox", "product"};
Request payInit(const Value& product, bool isAdult);

inline constexpr Event<> Charge_Success{"Charge_Success"};

struct RealMoneyOffer : SharedObject {
  Value id, price;
  std::string name, displayPrice;
  bool isGiftBox = false;
  bool isBuyerAdult = true;
  Deferred<Value> paymentReply;  // absent if the player hasn't paid
};

Deferred<Value> buyWithRealMoney(const RealMoneyOffer& offer);
bool hasAppStore();
Task<Value> makeTestPayment(std::shared_ptr<RealMoneyOffer> offer);

Value grantBoughtBox(const Value& reply);  // `reply` contains the goods of a paid gift box

}  // namespace club
