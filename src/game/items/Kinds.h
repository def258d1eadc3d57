// All kinds of items that a reward may contain, one row each in Kinds.cpp. Boxes, rewards, the bag and the
// account all use these rows, so a new kind needs only one row.
#pragma once

#include <span>
#include <string_view>

#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/Looks.h"

namespace club {

struct ItemKind {
  std::string_view key;        // the key in rewards
  int place = 0;               // position in a row of boxes, from the left
  int item = 0;                // row of `Item` that represents a currency or another plain number
  const char* table = "Item";  // the table with a row for each item
  const char* id = "id";       // the field of a reward's entry that contains the id of this row

  const Stock* stock = nullptr;  // the inventory where the player's items are stored
  double (*owned)() = nullptr;   // returns how many the player has, for kinds that `balanceOf` doesn't know
  // Adds the items to the account. Currencies in the player's profile don't need this function, because
  // `PlayerInfoModel` adds them.
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;

  // Fields of an entry that contain the number of items received: `count`, or `otherCount` if `count` is
  // missing. If both are missing, the number is `defaultCount`.
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*detail)(const GameItem&, bool inBag) = nullptr;
};

// Returns the kinds in the order in which rewards are granted.
std::span<const ItemKind> itemKinds();

const ItemKind& findKind(std::string_view key);  // throws if no kind has this key

}  // namespace club
