#include "trial/Shop.h"

#include "core/Tables.h"
#include "rules/Prices.h"
#include "trial/GameServer.h"

namespace club {

int itemCount(const TrialClub& club, const Value& id) {
  for (const Value& item : club.player["item"].items())
    if (item["id"].text() == id.text()) return item["num"].toint();
  return 0;
}

int requireCount(const Value& value) {
  constexpr int limit = 1'000'000;  // prevents overflow in prices and item counts
  return requireInteger(value, 1, limit, "You can't buy that many.");
}

double nextPrice(const char* costRow, double boughtCount) {
  return priceAfterPurchases(boughtCount, tables()["CommonCost"][costRow]["price"]);
}

Value sell(const TrialClub& club, const Sale& sale) {
  const double soldCount = sale.record["cnt"].num() + sale.count;
  if (sale.count < 1 || sale.price < 0) throw Refused{"This isn't for sale."};
  if (sale.limit > 0 && soldCount > sale.limit) throw Refused{"You can't buy any more of these."};
  const Value cost = club.pay(sale.currency, sale.price);
  if (sale.record.isRecord()) sale.record.set("cnt", soldCount);
  return {{"cost", cost}, {"contents", club.give(sale.contents)}, {"cnt", soldCount}};
}

}  // namespace club
