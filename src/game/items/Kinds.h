// All kinds of items in rewards, one row each in Kinds.cpp. Boxes, rewards, the bag and the account use these
// rows, so a new kind needs only one row.
#pragma once

#include <span>
#include <string_view>

#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/Looks.h"

namespace club {

struct ItemKind {
  std::string_view key;
  int place = 0;  // position in a row of boxes, from the left
  int item = 0;   // row of `Item` that represents a currency or another plain number
  const char* table = "Item";
  const char* id = "id";  // field of a reward's entry with the id in this table

  const Stock* stock = nullptr;
  double (*owned)() = nullptr;  // for kinds that `balanceOf` doesn't know
  // Adds the items to the account. `PlayerInfoModel` adds currencies without this function.
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;

  // An entry's number of items is in the field `count` or `otherCount`. Without both, it's `defaultCount`.
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*detail)(const GameItem&, bool inBag) = nullptr;
};

// In the order in which rewards are granted
std::span<const ItemKind> itemKinds();

const ItemKind& findKind(std::string_view key);

}  // namespace club
