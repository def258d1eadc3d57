// The exchange of an event's special items for gifts. Each offer needs certain items.
#pragma once

#include "libs/Value.h"

namespace club::exchange {

struct ExchangeOffer {
  Value record;  // the offer, as the server sent it
  Value own;     // the player's data: {item: {item's id: amount}, offer's id: {count: number of exchanges}}

  double exchangeCount() const { return own[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double left() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return own["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
