// How things are bought. What is paid for arrives, and arrives once, whatever becomes of the screen: both of
// these go on by themselves, take the cost, give the goods and only then show them.
//
//   const Reply bought = co_await buy(req::pasterDecomposition(id));
//
//   const ForSale offer{.contents = row["contents"], .price = 50, .currency = "blackM"};
//   const Reply sold = co_await purchase(offer, [id](int count) { return req::buyArenaStore(id, count); });
//   if (sold.success) ...                                   // the second one asks how many first
#pragma once

#include <functional>
#include <string>

#include "core/TableConstants.h"
#include "tessel/Request.h"

namespace club {

// The reply's `cost` is taken, and its `contents` or `gift` given and shown.
Deferred<Reply> buy(Request request);

struct ForSale {
  Value contents;  // of one, as a reward on offer; several are shown, and the last gives the name
  double price = 0;
  std::string currency = "d";
  double honour = 0;  // honour diamonds that one costs besides
  int plate = ItemPlateType::OrdinaryItemOne;
  int limitType = LimitType::NoLimit, limit = 0, bought = 0;
  // Of a pack of the mall. All that is in it is shown, he chooses no more than he can pay, and a toast tells
  // that he has them.
  std::string pack = {};

  int left() const { return limit - bought; }
  operator Value() const;
};
// Not successful, too, if he bought none.
Deferred<Reply> purchase(ForSale offer, std::function<Request(int count)> request);

// "Left today: 1/3", or in a dialog "Purchases left today: 1/3"; "" for what has no limit.
std::string limitText(const Value& limitType, const Value& left, const Value& most, bool inDialog = false);

}  // namespace club
