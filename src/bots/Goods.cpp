#include "bots/Goods.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Records.h"
#include "game/items/Kinds.h"
#include "libs/Json.h"
#include "trial/ReplyFormat.h"

namespace club::terminal {
namespace {

// By id, how many there are, or all that is known of what isn't counted
Value summed(const Value& map) {
  const Value all = Value::record();
  for (const auto& [id, record] : map.entries()) {
    const Value what = record.has("num") ? record["num"] : record.clone();
    if (what.isRecord())  // a training that he hasn't kept yet, and that it came as one
      for (const char* passing : {"advanceTmp", "add"}) what.set(passing, {});
    if (what != 0) all.set(id.text(), what);
  }
  return all;
}

// However the server has said it
std::string differences(const std::string& what, const Value& own, const Value& reply) {
  if (said(own, ReplyFormat::Texts) == said(reply, ReplyFormat::Texts)) return "";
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

std::string differingGoods(const Value& player) {
  std::string all =
      differences("card", summed(PlayerCardsMapModel().data), summed(keyedBy("pcid", player["cards"])));
  for (const ItemKind& kind : itemKinds())
    if (const Stock* stock = kind.stock)
      all += differences(std::string(kind.key), summed(stock->getMap()),
                         summed(keyedBy(stock->id, player[stock->login])));
  return all;
}

}  // namespace club::terminal
