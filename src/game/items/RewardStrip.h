// Shows the items of a reward in a strip that scrolls sideways, for example in a row of a list:
//
//   Ui<RewardStrip> rewards{this, "rewards"};
//   rewards->initView(task["contents"]);
#pragma once

#include "game/items/RewardRow.h"
#include "tessel/control/ListView.h"

namespace club {

class RewardStrip : public ListView<ItemBox, GameItem> {
 public:
  explicit RewardStrip(const ListLayout& layout = {
                           .view = {500, 110}, .cell = {110, 110}, .isHorizontal = true});
  void initView(const Value& contents, const RewardOptions& options = {});

  bool alsoDragsOuterList = true;  // so that the player can scroll the list by touching a strip
  bool wantsDrag(Vec2 direction) const override {
    return alsoDragsOuterList || ScrollList::wantsDrag(direction);
  }
  void onDrag(const PointerEvent& event) override;
};

}  // namespace club
