// What the things are good for that an event adds to rewards: each offer takes some of them for a gift.
#pragma once

#include "libs/Value.h"

namespace club::exchange {

struct ExchangeOffer {
  Value record;  // the server's
  Value own;     // what the manager has: `item` by id, and by the offers' ids how often he took them

  double exchangeCount() const { return own[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double left() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return own["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
