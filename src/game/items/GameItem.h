// Anything that a player can win, buy or own. `ItemBox` shows every kind of item.
//
//   GameItem::received("item", entry)                      // an entry in a reward that was granted
//   GameItem::offered("item", {{"id", 1004}, {"num", 5}})  // an entry in a possible reward, or an offer
//   GameItem::owned("item", 1004)                          // an item in the bag
//   GameItem::amount("d", 50)                              // an amount of a currency
//
// Screens can pass items on: `go(Sale, item)` in one screen, `GameItem::from(Sale.read(args))` in the other.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

struct GameItem {
  // The item's key in rewards (see Kinds.cpp): "eqs" is equipment, "paster" a sticker, "exchangeItem" an
  // event's item. Amounts of a currency are of the kind "item".
  std::string_view kind;
  Value id;
  Value record;
  Value row;
  double count = 0;

  static GameItem received(std::string_view kind, const Value& entry);
  static GameItem offered(std::string_view kind, const Value& entry);
  // For stickers and badges, `id` is the id of the player's copy.
  static GameItem owned(std::string_view kind, const Value& id);
  static GameItem amount(std::string_view currency, double count);
  static GameItem from(const Value& argument);
  operator Value() const;

  bool exists() const { return row.isRecord(); }
  bool isUniversalPiece() const;
  std::string getName() const;
  std::string getFullName() const;
  std::string getDesc() const;
  int getQuality() const;
  std::string getPieceTypeName() const;  // for card pieces; names the quality of the card
  std::string getContentTip() const;
  double ownedCount() const;
  bool canBeUsed() const { return allows("usage"); }

  // Possible contents of a box or red packet: {contents, contentId}
  std::vector<Value> getItemContent() const;

 private:
  bool allows(const char* field) const { return !row.has(field) || row[field].num() != 0; }
};

std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool received);

bool hasDetailsScreen(const GameItem& item, bool inBag = false);
void showDetail(const GameItem& item, bool inBag = false);

}  // namespace club
