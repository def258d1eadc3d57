// A list of an activity's rewards with buttons to collect them
//
//   Ui<RewardList> rewards{this, "rewards"};
//   rewards->initView(activity);
#pragma once

#include "features/activities/Activity.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "tessel/control/ListView.h"

namespace club::activities {

struct RewardRow : View {
  Ui<Text> text{this, "text"};
  Ui<RewardStrip> rewards{this, "rewards"};
  Ui<ClaimButton> claim{this, "claim"};
};

class RewardList : public ListView<RewardRow> {
 public:
  RewardList() : ListView({.view = {700, 480}, .cell = {700, 120}}) {}
  void initView(const Activity& activity) { initView(activity, activity.rows()); }
  void initView(const Activity& activity, std::vector<Value> rows);
};

}  // namespace club::activities
