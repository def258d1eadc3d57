// Today's offers in the shop. Only this file contains the server's field names.
#pragma once

#include "tessel/Request.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::offers {

inline constexpr Scene<void()> Today{"ui/controllers/offers/TodayCtrl"};

inline constexpr Endpoint offersToday{"offers/today"};
inline constexpr Endpoint buyOffer{"offers/buy", "ID"};

inline constexpr Event<> Changed{"Offers_Changed"};

// An offer. It refers to the server's record, so it is always up to date.
struct Offer {
  Value record;

  Value id() const { return record["ID"]; }
  std::string name() const { return record["name"].text(); }
  double price() const { return record["price"].num(); }
  bool isSold() const { return record["sold"].isTruthy(); }
};

void take(const Value& reply);
void markSold(const Offer& offer);
std::vector<Offer> all();
Value nextOffersAt();

}  // namespace club::offers
