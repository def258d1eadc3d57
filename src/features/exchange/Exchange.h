// An event in which players exchange special items for gifts
#pragma once

#include "libs/Value.h"
#include "tessel/Request.h"

namespace club::exchange {

inline constexpr Endpoint activityWorldBossExchangeInfo{"activity/worldBossExchangeInfo", "id"};
inline constexpr Endpoint activityWorldBossExchange{"activity/worldBossExchange", "exchangeId"};

struct ExchangeOffer {
  Value record;
  Value playerRecord;  // {item: {item id: amount owned}, offer id: {count: exchanges made}}

  double exchangeCount() const { return playerRecord[record["exchangeId"].text()]["count"].num(); }
  bool isLimited() const;
  double exchangesLeft() const { return record["limitAmount"].num() - exchangeCount(); }
  double ownedCount(const Value& id) const { return playerRecord["item"][id].num(); }
  bool canExchange() const;
};

}  // namespace club::exchange
