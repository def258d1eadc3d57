#include "bots/ItemDifferences.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Records.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"
#include "libs/Json.h"
#include "tessel/StoreKeys.h"
#include "trial/ReplyFormat.h"

namespace club::bots {

namespace {

Value amounts(const Value& map) {
  const Value result = Value::record();
  for (const auto& [id, record] : map.entries()) {
    const Value amount = record.has("num") ? record["num"] : record.clone();
    // Ignores training results that the player hasn't accepted, and the number of new items in a reward.
    if (amount.isRecord())
      for (const char* field : {"advanceTmp", "add"}) amount.set(field, {});
    if (amount != 0) result.set(id.text(), amount);
  }
  return result;
}

// Compares the values as text, because some servers send numbers and flags as text.
std::string differences(const std::string& name, const Value& clientValue, const Value& serverValue) {
  if (formatted(clientValue, ReplyFormat::Texts) == formatted(serverValue, ReplyFormat::Texts)) return "";
  if (!clientValue.isRecord() || !serverValue.isRecord())
    return name + ": " + toJson(clientValue) + ", the server has " + toJson(serverValue) + '\n';
  std::string text;
  for (const auto& [key, value] : clientValue.entries())
    text += differences(name + ' ' + key.text(), value, serverValue[key]);
  for (const auto& [key, value] : serverValue.entries())
    if (!clientValue.has(key)) text += differences(name + ' ' + key.text(), {}, value);
  return text;
}

}  // namespace

std::string itemDifferences(const Value& club) {
  const Value player = club["player"], medals = club["arena"]["medals"];
  std::string text =
      differences("card", amounts(PlayerCardsMapModel().data), amounts(recordsById("pcid", player["cards"])));
  for (const ItemKind& kind : itemKinds())
    if (const Stock* stock = kind.stock)
      text += differences(std::string(kind.key), amounts(stock->getMap()),
                          amounts(recordsById(stock->id, player[stock->login])));
  for (const Currency& currency : currencies())
    // The client doesn't know its medals until the player opens the arena.
    if (currency.isMedal && stored::ArenaInfo.get().isRecord())
      text += differences(currency.terminalName, balanceOf(currency.key), medals[currency.key].num());
  return text;
}

}  // namespace club::bots
