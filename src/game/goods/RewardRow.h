// Shows what a reward holds as a row of boxes:
//
//   showRewards(*row.rewards, task["contents"]);  // in the place of what was there
//   showRewards(*view->rewards, reply.val["contents"], {.received = true, .box = {.detail = false}});
#pragma once

#include "game/goods/GoodBox.h"

namespace club {

struct RewardRow {
  bool received = false;              // it was given; else it may be won
  bool amounts = true, cards = true;  // show these, too
  bool piecesFirst = false;           // those of cards right behind the cards
  BoxOptions box = {};
};

// In one box of several. Some tell everything whatever the others do.
void showGood(GoodBox& box, const Good& good, const BoxOptions& options);

// Both answer how many boxes they made.
size_t showRewards(Node& parent, const Value& contents, const RewardRow& options = {});
size_t addRewards(Node& parent, const Value& contents, const RewardRow& options = {});  // to what is there

std::vector<Good> rewardsIn(const Value& contents, const RewardRow& options);  // in the same order

}  // namespace club
