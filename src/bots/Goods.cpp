#include "bots/Goods.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Records.h"
#include "game/items/Kinds.h"
#include "libs/Json.h"
#include "trial/ReplyFormat.h"

namespace club::terminal {
namespace {

Value amounts(const Value& map) {
  const Value all = Value::record();
  for (const auto& [id, record] : map.entries()) {
    const Value what = record.has("num") ? record["num"] : record.clone();
    if (what.isRecord())
      for (const char* unconfirmed : {"advanceTmp", "add"}) what.set(unconfirmed, {});
    if (what != 0) all.set(id.text(), what);
  }
  return all;
}

// Compares numbers and flags as texts, because some servers send them that way.
std::string differences(const std::string& what, const Value& own, const Value& reply) {
  if (formatted(own, ReplyFormat::Texts) == formatted(reply, ReplyFormat::Texts)) return "";
  if (!own.isRecord() || !reply.isRecord())
    return what + ": " + writeJson(own) + ", the server has " + writeJson(reply) + '\n';
  std::string all;
  for (const auto& [key, value] : own.entries())
    all += differences(what + ' ' + key.text(), value, reply[key]);
  for (const auto& [key, value] : reply.entries())
    if (!own.has(key)) all += differences(what + ' ' + key.text(), {}, value);
  return all;
}

}  // namespace

std::string itemDifferences(const Value& player) {
  std::string all =
      differences("card", amounts(PlayerCardsMapModel().data), amounts(recordsById("pcid", player["cards"])));
  for (const ItemKind& kind : itemKinds())
    if (const Stock* stock = kind.stock)
      all += differences(std::string(kind.key), amounts(stock->getMap()),
                         amounts(recordsById(stock->id, player[stock->login])));
  return all;
}

}  // namespace club::terminal
