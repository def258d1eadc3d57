// An event in which players exchange special items for gifts
#pragma once

#include "libs/Value.h"

namespace club::exchange {

struct ExchangeOffer {
  Value record;
  Value ownRecord;  // {item: {item id: amount owned}, offer id: {count: exchanges made}}

  double exchangeCount() const { return ownRecord[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double exchangesLeft() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return ownRecord["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
