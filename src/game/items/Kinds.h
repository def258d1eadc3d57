// All kinds of items in rewards, one row each in Kinds.cpp. Boxes, rewards, the bag and the account use these
// rows, so adding a kind takes just one row.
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
  int item = 0;  // for currencies and other plain numbers: id of their row in `Item`
  const char* table = "Item";
  const char* id = "id";  // which field of a reward entry is the id in `table`

  const Stock* stock = nullptr;
  double (*owned)() = nullptr;
  // Adds the items to the account. Most currencies don't need this, because `PlayerInfoModel` adds them.
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;

  // Fields that hold the number of items in an entry. `defaultCount` applies if both are missing.
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*openDetails)(const GameItem&, bool inBag) = nullptr;
};

// All kinds, in the order in which rewards are granted
std::span<const ItemKind> itemKinds();

const ItemKind& findKind(std::string_view key);

}  // namespace club
