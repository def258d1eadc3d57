// Anything that a player can win, buy or own:
//
//   GameItem::received("item", entry)                      // an item that the player has received
//   GameItem::offered("item", {{"id", 1004}, {"num", 5}})  // an item that the player can get
//   GameItem::owned("item", 1004)                          // an item in the bag
//   GameItem::ofCurrency("d", 50)                          // an amount of a currency
//   GameItem::fromArgument(PieceDetail.read(args))         // the item that was passed to a screen
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

struct GameItem {
  std::string_view kind;  // a key from Kinds.cpp, such as "eqs" for equipment
  Value id;
  Value record;
  Value row;
  double count = 0;

  static GameItem received(std::string_view kind, const Value& entry);
  static GameItem offered(std::string_view kind, const Value& entry);
  // For stickers, `id` is the `ptid`. For badges, it's the `pmid`.
  static GameItem owned(std::string_view kind, const Value& id);
  static GameItem ofCurrency(std::string_view currency, double count);
  static GameItem fromArgument(const Value& argument);
  operator Value() const;

  bool exists() const { return row.isRecord(); }
  bool isUniversalPiece() const;
  std::string getName() const;
  std::string getFullName() const;
  std::string getDesc() const;
  int getQuality() const;
  std::string getContentTip() const;
  double ownedCount() const;
  bool canBeOpened() const { return kind == "item" && row["usage"].num() == 1; }

  // Returns the possible contents of a box, as {contents, contentId}.
  std::vector<Value> getItemContent() const;
};

std::vector<GameItem> itemsIn(const Value& contents, std::string_view key, bool isReceived);

bool hasDetailsScreen(const GameItem& item, bool isFromBag = false);
void showDetail(const GameItem& item, bool isFromBag = false);

}  // namespace club
