// All kinds of items that a reward can contain. To add a kind, add one row to the table in Kinds.cpp: the
// account, the bag and the screens all use this table.
#pragma once

#include <span>
#include <string_view>

#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/Looks.h"

namespace club {

struct ItemKind {
  std::string_view key;
  int place = 0;
  int item = 0;  // only for currencies and other plain numbers: their id in the table `Item`
  const char* table = "Item";
  const char* id = "id";  // the field of a reward's entry that contains the id in `table`

  const Stock* stock = nullptr;
  double (*owned)() = nullptr;
  // Adds the items to the account. Most currencies don't need this, because `PlayerInfoModel` adds them.
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;

  // Names of the fields that can contain the amount. If an entry has neither, the amount is `defaultCount`.
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*openDetails)(const GameItem&, bool inBag) = nullptr;
};

// All kinds, in the order in which rewards are granted
std::span<const ItemKind> itemKinds();

const ItemKind& findKind(std::string_view key);

}  // namespace club
