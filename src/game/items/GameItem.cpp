#include "game/items/GameItem.h"

#include <algorithm>

#include "core/Edition.h"
#include "core/ItemList.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

constexpr struct {
  int probability;
  const char* text;
} contentTips[] = {{ProbabilityType::Must, "reward_Tip"},
                   {ProbabilityType::Options, "reward_tip_1"},
                   {ProbabilityType::Random, "reward_tip_2"}};

constexpr int universalPieceQuality = 100;  // above all cards

constexpr const char* stickerPieces[] = {"paster_piece_week", "paster_piece_month", "paster_piece_honor"};

Value redPacketContents(const Value& row) {
  const std::string type = row["contentType"].text();
  const double amount = row["contentAmount"].num();
  if (type == "d" || type == "m" || type == "sp") return {{type, amount}};
  for (const char* list : {"equipPiece", "cardPiece", "pasterPiece", "item", "eqs"})
    if (type == list) return {{type, makeItemList(row["content"], amount)}};
  return Value::record();
}

struct ItemArgument : SharedObject {
  GameItem item;
  explicit ItemArgument(GameItem gameItem) : item(std::move(gameItem)) {}
};

}  // namespace

GameItem GameItem::received(std::string_view key, const Value& entry) {
  const ItemKind& kind = findKind(key);
  const Value id = entry[kind.id].isList() ? entry[kind.id][0] : entry[kind.id];
  const char* table = tables()["CardPiece"].has(id.text()) && key == "cardPiece" ? "CardPiece" : kind.table;
  const Value count = entry.has(kind.count) ? entry[kind.count] : entry[kind.otherCount];
  return {.kind = kind.key,
          .id = id,
          .record = entry,
          .row = *table ? tables()[table][id.text()] : Value(),
          .count = count.isAbsent() ? kind.defaultCount : count.num()};
}

// A newer server may offer unknown kinds, which become empty items.
GameItem GameItem::offered(std::string_view key, const Value& entry) {
  if (!entry.isRecord() || !std::ranges::count(itemKinds(), key, &ItemKind::key)) return {};
  const ItemKind& kind = findKind(key);
  const Value record = entry.clone();
  if (!record.has(kind.id)) record.set(kind.id, entry["id"]);
  if (!record.has(kind.count)) record.set(kind.count, entry["num"]);
  return received(key, record);
}

GameItem GameItem::owned(std::string_view key, const Value& id) {
  const ItemKind& kind = findKind(key);
  const Value record = kind.stock ? kind.stock->getData(id) : Value();
  GameItem item = received(key, record.isRecord() ? record : Value({{kind.id, id}}));
  // The record of a single sticker or badge has no `num`.
  if (!record.isRecord() || record.has("num")) item.count = item.ownedCount();
  return item;
}

GameItem GameItem::ofCurrency(std::string_view currency, double count) {
  return received("item", {{"id", findKind(currency).item}, {"add", count}});
}

GameItem GameItem::fromArgument(const Value& argument) {
  const auto handed = argument.as<ItemArgument>();
  return handed ? handed->item : GameItem{};
}

GameItem::operator Value() const { return std::make_shared<ItemArgument>(*this); }

// ---- Texts and properties ----

bool GameItem::isUniversalPiece() const {
  return kind == "cardPiece" && tables()["CardPiece"].has(id.text());
}

std::string GameItem::getName() const {
  if (isUniversalPiece()) return trans("universal_piece");
  if (kind == "card" || kind == "cardPiece") return row["name2"].text();
  if (kind != "pasterPiece") return row["name"].text();
  const int type = id.toint();
  return type >= 1 && type <= 3 ? trans(stickerPieces[type - 1]) : "";
}

std::string GameItem::getFullName() const {
  if (kind == "equipPiece") return getName() + trans("itemList_equipPieceMenuItem");
  return getName() + (kind == "cardPiece" && !isUniversalPiece() ? ' ' + trans("piece") : "");
}

std::string GameItem::getDesc() const { return (row.has("note") ? row["note"] : row["desc"]).text(); }

int GameItem::getQuality() const {
  if (kind == "pasterPiece") return 1;
  return isUniversalPiece() ? universalPieceQuality : row["quality"].toint();
}

std::string GameItem::getContentTip() const {
  const auto* tip = std::ranges::find_if(
      contentTips, [&](const auto& each) { return kind == "item" && row["newItem"] == each.probability; });
  return tip == std::end(contentTips) ? "" : trans(tip->text);
}

double GameItem::ownedCount() const {
  for (const ItemKind& each : itemKinds())
    if (each.item && kind == "item" && id.num() == each.item)
      return each.owned ? each.owned() : balanceOf(each.key);
  const Stock* stock = kind.empty() ? nullptr : findKind(kind).stock;
  return stock ? stock->getNum(record[stock->id]) : 0;
}

std::vector<Value> GameItem::getItemContent() const {
  if (kind == "redPacket") return {{{"contents", redPacketContents(row)}}};
  std::vector<Value> contents;
  for (const Value& content : row["itemContent"].items()) {
    const Value contentRow = tables()["ItemContent"][content.text()];
    contents.push_back({{"contents", contentRow["contents"]}, {"contentId", content}});
  }
  return contents;
}

std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool isReceived) {
  std::vector<GameItem> goods;
  const Value held = contents[key];
  if (held.isAbsent() || (key == "exchangeItem" && !Edition().showsExchangeItems)) return goods;
  if (key == "envelope") {
    goods.push_back(GameItem::received(key, held));
  } else if (key == "m" && contents["mDetail"].size() > 0) {
    for (const Value& part : contents["mDetail"].items())
      goods.push_back(GameItem::ofCurrency(key, part.num()));
  } else if (key == "exp" && held.isRecord()) {
    if (held["addExp"].num() > 0) goods.push_back(GameItem::ofCurrency(key, held["addExp"].num()));
  } else if (findKind(key).item != 0) {
    goods.push_back(GameItem::ofCurrency(key, held.num()));
  } else {
    for (const Value& entry : held.items())
      if (entry.isRecord())
        goods.push_back(isReceived ? GameItem::received(key, entry) : GameItem::offered(key, entry));
  }
  return goods;
}

bool hasDetailsScreen(const GameItem& item, bool isFromBag) {
  using namespace CommonConstants;
  constexpr int plainIds[] = {MoneyItemId, DiamondItemId, StrengthItemId};
  const bool isPlain = !isFromBag && item.kind == "item" && std::ranges::count(plainIds, item.id.toint());
  return !item.kind.empty() && !isPlain && findKind(item.kind).openDetails;
}

// If an item has no row in the table `Item`, it is a red packet. The two tables have no id in common.
void showDetail(const GameItem& item, bool isFromBag) {
  if (item.kind == "item" && !item.exists())
    return showDetail(GameItem::owned("redPacket", item.id), isFromBag);
  if (hasDetailsScreen(item, isFromBag)) findKind(item.kind).openDetails(item, isFromBag);
}

}  // namespace club
