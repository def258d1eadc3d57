#include "features/worldBoss/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "rules/Prices.h"
#include "rules/WorldBoss.h"

namespace club::worldBoss {

std::string rankText(const Value& rank) { return rank.num() > 0 ? rank.text() : trans("train_rankOut"); }

double EventStatus::freeMatchesLeft() const { return std::max(0.0, record["matchTimes"].num()); }

// After two bought matches, `matchTimes` is -2.
double EventStatus::price(const Value& prices) const {
  return priceAfterPurchases(-record["matchTimes"].num(), prices);
}

EventStatus::Pool EventStatus::pool() const {
  if (record["grabDiamond"].num() > 0) return Grabbed;
  if (record.has("grabRemainTime")) return OpensSoon;
  return record.has("grabEndRemainTime") ? Open : Closed;
}

double EventStatus::diamonds() const {
  if (pool() == Grabbed) return record["grabDiamond"].num();
  const double total = record["serverDiamond"].num();
  return pool() == OpensSoon ? total : std::ceil(total * serverMultiplierPercent() / 100);
}
double EventStatus::serverMultiplierPercent() const {
  return multiplierPercent(tables()[serverMultiplierTable], record["serverRank"]);
}
double EventStatus::playerMultiplierPercent() const {
  return multiplierPercent(tables()[managerMultiplierTable], record["playerRank"]);
}

}  // namespace club::worldBoss
