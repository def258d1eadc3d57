// What the shop offers today. The server's words for it stand in this file alone.
#pragma once

#include "tessel/Request.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::offers {

inline constexpr Scene<void()> Today{"ui/controllers/offers/TodayCtrl"};

inline constexpr Endpoint offersToday{"offers/today"};
inline constexpr Endpoint buyOffer{"offers/buy", "ID"};

inline constexpr Event<> Changed{"Offers_Changed"};

// One offer: a handle on the server's record, which is always up to date.
struct Offer {
  Value record;

  Value id() const { return record["ID"]; }
  std::string name() const { return record["name"].text(); }
  double price() const { return record["price"].num(); }
  bool isSold() const { return record["sold"].isTrue(); }
};

void take(const Value& reply);
void markSold(const Offer& offer);
std::vector<Offer> all();
Value nextOffersAt();

}  // namespace club::offers
