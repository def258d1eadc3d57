// Shows what a reward holds as a row of boxes:
//
//   showRewards(*row.rewards, task["contents"]);  // in the place of what was there
//   showRewards(*view->rewards, reply.val["contents"], {.received = true, .box = {.detail = false}});
#pragma once

#include "game/items/ItemBox.h"

namespace club {

struct RewardRow {
  bool received = false;              // it was given; else it may be won
  bool amounts = true, cards = true;  // show these, too
  bool piecesFirst = false;           // those of cards right behind the cards
  ItemBoxOptions box = {};
};

// In one box of several. Some tell everything whatever the others do.
void showItem(ItemBox& box, const GameItem& good, const ItemBoxOptions& options);

// Both answer how many boxes they made.
size_t showRewards(Node& parent, const Value& contents, const RewardRow& options = {});
size_t addRewards(Node& parent, const Value& contents, const RewardRow& options = {});  // to what is there

std::vector<GameItem> rewardsIn(const Value& contents, const RewardRow& options);  // in the same order

}  // namespace club
