// Shows the items of a reward as a row of boxes:
//
//   showRewards(*row.rewards, task["contents"]);  // replaces the old boxes
//   showRewards(*view->rewards, reply.val["contents"], {.received = true, .box = {.detail = false}});
#pragma once

#include "game/items/ItemBox.h"

namespace club {

struct RewardOptions {
  bool received = false;              // true if the player has received the reward, false for an offer
  bool amounts = true, cards = true;  // whether to show currencies and cards
  bool showsPiecesAfterCards = false;
  ItemBoxOptions box = {};
};

// Fills a single box. Some kinds of items ignore some of the options.
void showItem(ItemBox& box, const GameItem& item, const ItemBoxOptions& options);

// Both functions return the number of boxes that they create.
size_t showRewards(Node& parent, const Value& contents, const RewardOptions& options = {});
size_t addRewards(Node& parent, const Value& contents,
                  const RewardOptions& options = {});  // keeps the old boxes

// Returns the items in the order of the boxes.
std::vector<GameItem> rewardsIn(const Value& contents, const RewardOptions& options);

}  // namespace club
