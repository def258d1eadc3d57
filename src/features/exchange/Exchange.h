// Exchanges the special items of an event for gifts. Each offer needs certain items.
#pragma once

#include "libs/Value.h"

namespace club::exchange {

struct ExchangeOffer {
  Value record;  // the server's record
  Value own;     // the player's own data: `item` by id, and the number of exchanges by offer id

  double exchangeCount() const { return own[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double left() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return own["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
