// Buys items. `buy` and `purchase` continue even if the screen closes. So the player always gets the items
// that he has paid for.
//
//   const Reply bought = co_await buy(req::pasterDecomposition(id));
//
//   // Asks the player first for the quantity
//   const PurchaseOffer offer{.contents = row["contents"], .price = 50, .currency = "blackM"};
//   const Reply sold = co_await purchase(offer, [id](int count) { return req::buyArenaStore(id, count); });
#pragma once

#include <functional>
#include <string>

#include "core/TableConstants.h"
#include "tessel/Request.h"

namespace club {

// Sends the request, and then grants and shows the `contents` or the `gift` in the reply.
Deferred<Reply> buy(Request request);

struct PurchaseOffer {
  // The contents of a single purchase, in the format of a reward. The dialog shows the name of the last item.
  Value contents;
  double price = 0;
  std::string currency = "d";
  double honour = 0;  // additional price in honour diamonds
  int plate = ItemPlateType::OrdinaryItemOne;
  int limitType = LimitType::NoLimit, limit = 0, bought = 0;
  // The name of a pack in the mall; "" for all other goods. The dialog shows more details of a pack, and a
  // toast confirms the purchase.
  std::string mallPackName = {};

  int left() const { return limit - bought; }
  operator Value() const;
};
// Asks the player for the quantity, and sends the request. If the player cancels, the reply isn't successful.
Deferred<Reply> purchase(PurchaseOffer offer, std::function<Request(int count)> request);

// Returns a text such as "Left today: 1/3", or in a dialog "Purchases left today: 1/3". Returns "" if there
// is no limit.
std::string limitText(const Value& limitType, const Value& left, const Value& most, bool inDialog = false);

}  // namespace club
