// An event in which players exchange special items for gifts
#pragma once

#include "libs/Value.h"

namespace club::exchange {

struct ExchangeOffer {
  Value record;
  Value own;  // {item: {item id: amount owned}, offer id: {count: exchanges made}}

  double exchangeCount() const { return own[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double left() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return own["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
