// Shows the items of a reward as a row of boxes:
//
//   showRewards(*row.rewards, task["contents"]);  // replaces the old boxes
//   showRewards(*view->rewards, reply.val["contents"], {.isReceived = true, .box = {.opensDetails = false}});
#pragma once

#include "game/items/ItemBox.h"

namespace club {

struct RewardOptions {
  bool isReceived = false;
  bool showsCurrencies = true, showsCards = true;
  bool groupsPiecesWithCards = false;
  ItemBoxOptions box = {};
};

void showItem(ItemBox& box, const GameItem& item, const ItemBoxOptions& options);

// These return the number of boxes that they have added.
size_t showRewards(Node& parent, const Value& contents, const RewardOptions& options = {});
size_t appendRewards(Node& parent, const Value& contents, const RewardOptions& options = {});

std::vector<GameItem> rewardsIn(const Value& contents, const RewardOptions& options);
std::string rewardText(const Value& contents);  // for example "Diamonds x50, Money x20K"

}  // namespace club
