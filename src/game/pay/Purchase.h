// Buys items. A purchase continues if the screen closes.
//
//   const Reply bought = co_await buy(buyVIPBag(level));
//
//   // First asks the player to confirm the purchase
//   const PurchaseOffer offer{.contents = row["contents"], .price = 50, .currency = "blackM"};
//   const Reply sold = co_await purchase(offer, [id](int count) { return buyArenaStore(id, count); });
#pragma once

#include <functional>
#include <string>

#include "rules/TableConstants.h"
#include "tessel/Request.h"

namespace club {

// Sends the request, then grants and shows the `contents` or the `gift` in the reply.
Deferred<Reply> buy(Request request);

struct PurchaseOffer {
  Value contents;  // in the format of a reward
  double price = 0;
  std::string currency = "d";
  double honour = 0;                           // a second price, in honour points
  int plate = ItemPlateType::OrdinaryItemOne;  // the dialog's layout
  int limitType = LimitType::Unlimited, limit = 0, boughtCount = 0;
  std::string packName = {};  // "" if it isn't a pack

  int remainingCount() const { return limit - boughtCount; }
  operator Value() const;
};
// Asks the player to confirm the purchase first. If the player cancels, the reply isn't successful.
Deferred<Reply> purchase(PurchaseOffer offer, std::function<Request(int count)> request);

std::string limitText(const Value& limitType, const Value& left, const Value& limit, bool inDialog = false);

}  // namespace club
