// The kinds of items that a reward can contain. To add a kind, add a row in Kinds.cpp.
#pragma once

#include <span>
#include <string_view>

#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/Looks.h"

namespace club {

struct ItemKind {
  std::string_view key;
  int order = 0;  // of the boxes in a row, see `RewardRow.h`
  int item = 0;   // id in the table `Item`, for kinds such as money
  const char* table = "Item";
  const char* id = "id";  // name of the field that contains the item's id

  const Stock* stock = nullptr;
  double (*owned)() = nullptr;
  void (*grant)(const ItemKind& kind, const Value& contents) = nullptr;

  // Names of the fields that can contain the amount
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;
  enum class CountStyle { Hidden, Exact, Short } countStyle = CountStyle::Short;  // "x12500" or "x12.5K"

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*openDetails)(const GameItem&, bool isFromBag) = nullptr;
};

std::span<const ItemKind> itemKinds();
const ItemKind& findKind(std::string_view key);

}  // namespace club
