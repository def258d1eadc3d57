#include "bots/Possessions.h"

#include <string_view>

#include "game/account/Records.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"

namespace club::bots {

namespace {

constexpr std::string_view energy = "sp";

void addItems(const Stock& stock, const Value& items, Possessions& all) {
  for (const auto& [id, item] : recordsById(stock.id, items).entries())
    all[std::string(stock.login) + ' ' + id.text()] += item.has("num") ? item["num"].num() : 1;
}

}  // namespace

Possessions possessionsOf(const Value& club) {
  const Value player = club["player"], medals = club["arena"]["medals"];
  Possessions all{{"footballers", static_cast<double>(player["cards"].size())}};
  for (const Currency& currency : currencies())
    if (currency.key != energy)
      all[currency.terminalName] = (currency.isMedal ? medals : player["info"])[currency.key].num();
  for (const ItemKind& kind : itemKinds())
    if (kind.stock) addItems(*kind.stock, player[kind.stock->login], all);
  for (const Value& card : player["cards"].items()) {  // stickers and badges can be taken off again
    addItems(CardPastersMapModel, card["paster"], all);
    addItems(PlayerMedalsMapModel, card["medals"], all);
  }
  for (const auto& [id, count] : club["exchange"]["item"].entries())
    all["event item " + id.text()] = count.num();
  for (const auto& [id, count] : club["wheel"]["coupons"].entries()) all["coupon " + id.text()] = count.num();
  return all;
}

std::vector<std::string> usedUp(const Possessions& before, const Possessions& after) {
  std::vector<std::string> names;
  for (const auto& [name, owned] : before)
    if (const auto left = after.find(name); left == after.end() || left->second < owned)
      names.push_back(name);
  return names;
}

}  // namespace club::bots
