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
  int item = 0;                // for currencies and other plain numbers: the row of `Item` that shows them
  const char* table = "Item";  // the table with a row for each item
  const char* id = "id";       // the field of a record with the id of this row

  const Stock* stock = nullptr;  // the inventory where the manager's items are stored
  double (*owned)() = nullptr;   // for numbers that `balanceOf` doesn't know
  // Adds the items to the account; without it, the profile does that
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;

  // In an entry of a received reward: the field with the number that was won, a second field if the first is
  // missing, and the number if both are missing
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*detail)(const GameItem&, bool inBag) = nullptr;
};

// In the order in which rewards are given and shown
std::span<const ItemKind> itemKinds();

const ItemKind& kindOf(std::string_view key);  // throws if there is no such kind

}  // namespace club
