// Every kind of goods that a reward may hold: a row each, in Kinds.cpp. Boxes, rewards, the bag and the
// account all ask here, so that a new kind is one row.
#pragma once

#include <span>
#include <string_view>

#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/Looks.h"

namespace club {

struct ItemKind {
  std::string_view key;        // what rewards call it
  int place = 0;               // in a row of boxes, from the left
  int item = 0;                // of a mere number, as currencies are: the row of `Item` that shows it
  const char* table = "Item";  // has a row for each
  const char* id = "id";       // the field of a record that names the row

  const Stock* stock = nullptr;                                         // where the manager's own are kept
  double (*owned)() = nullptr;                                          // of a number that isn't `balanceOf`
  void (*give)(const ItemKind& kind, const Value& contents) = nullptr;  // the profile takes what has none

  // The field of a received entry that tells how many were won, one for those without it, and what an entry
  // with neither counts
  const char *count = "add", *otherCount = "";
  double defaultCount = 0;

  ItemLook (*look)(const GameItem&) = genericItemLook;
  void (*detail)(const GameItem&, bool inBag) = nullptr;
};

// In the order in which they are given, and shown one after the other.
std::span<const ItemKind> itemKinds();

const ItemKind& kindOf(std::string_view key);  // throws if there is none

}  // namespace club
