#include "features/worldBoss/WorldBoss.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Prices.h"
#include "core/Tables.h"

namespace club::worldBoss {
namespace {

constexpr double percent = 100;

}  // namespace

double shareOf(const char* bands, const Value& rank) {
  double share = 0;
  for (const auto& [id, band] : tables()[bands].entries()) {
    const double last = band["rankDown"].num();
    if (last == 0) share = band["rankScore"].num();
    if (band["rankTop"].num() <= rank.num() && rank.num() <= last) return band["rankScore"].num();
  }
  return share;
}

std::string rankText(const Value& rank) { return rank.num() > 0 ? rank.text() : trans("train_rankOut"); }

double Standing::tries() const { return std::max(0.0, record["matchTimes"].num()); }

// From 0 down, the count tells how many were bought.
double Standing::price(const Value& prices) const { return priceAfter(-record["matchTimes"].num(), prices); }

Standing::Pool Standing::pool() const {
  if (record["grabDiamond"].num() > 0) return Over;
  if (record.has("grabRemainTime")) return Will;
  return record.has("grabEndRemainTime") ? Proceed : Closed;
}

double Standing::diamonds() const {
  if (pool() == Over) return record["grabDiamond"].num();
  const double held = record["serverDiamond"].num();
  return pool() == Will ? held : std::ceil(held * serverShare() / percent);
}
double Standing::serverShare() const { return shareOf(serverBands, record["serverRank"]); }
double Standing::ownShare() const { return shareOf(managerBands, record["playerRank"]); }

}  // namespace club::worldBoss
