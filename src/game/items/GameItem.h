// Anything that a player can win, buy or own. `ItemBox` shows every kind of item.
//
//   GameItem::received("item", entry)                      // an entry in a reward that was granted
//   GameItem::offered("item", {{"id", 1004}, {"num", 5}})  // an entry in a possible reward, or an offer
//   GameItem::owned("item", 1004)                          // an item in the bag
//   GameItem::amount("d", 50)                              // an amount of a currency
//
// A screen can pass an item to the next screen: `go(Sale, item)` sends it, and the screen `Sale` reads it
// with `GameItem::from(Sale.read(args))`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

struct GameItem {
  // One of the keys in Kinds.cpp, such as "eqs" for equipment or "paster" for a sticker. An amount of a
  // currency has the kind "item".
  std::string_view kind;
  Value id;
  Value record;
  Value row;
  double count = 0;

  static GameItem received(std::string_view kind, const Value& entry);
  static GameItem offered(std::string_view kind, const Value& entry);
  // `id` is the item's id in its table. For stickers and badges, it's the id of the player's own copy.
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
  std::string getPieceTypeName() const;  // only for card pieces: the card's quality in words
  std::string getContentTip() const;
  double ownedCount() const;
  bool canBeUsed() const { return allows("usage"); }

  // Everything that a box or red packet can contain, as a list of {contents, contentId}
  std::vector<Value> getItemContent() const;

 private:
  bool allows(const char* field) const { return !row.has(field) || row[field].num() != 0; }
};

std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool received);

bool hasDetailsScreen(const GameItem& item, bool inBag = false);
void showDetail(const GameItem& item, bool inBag = false);

}  // namespace club
