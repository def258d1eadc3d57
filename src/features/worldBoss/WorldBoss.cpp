#include "features/worldBoss/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "rules/Prices.h"

namespace club::worldBoss {
namespace {

// The last band has no end (`rankDown` is 0), and also applies without a rank.
double multiplierPercent(const char* table, const Value& rank) {
  double lastBandScore = 0;
  for (const auto& [id, band] : tables()[table].entries()) {
    const double last = band["rankDown"].num();
    if (last == 0) lastBandScore = band["rankScore"].num();
    if (band["rankTop"].num() <= rank.num() && rank.num() <= last) return band["rankScore"].num();
  }
  return lastBandScore;
}

}  // namespace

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
  return multiplierPercent(serverMultiplierTable, record["serverRank"]);
}
double EventStatus::playerMultiplierPercent() const {
  return multiplierPercent(managerMultiplierTable, record["playerRank"]);
}

}  // namespace club::worldBoss
