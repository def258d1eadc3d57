// What a reward holds, as a strip that scrolls sideways within a row of a list:
//
//   Ui<RewardStrip> rewards{this, "rewards"};
//   rewards->initView(task["contents"]);
#pragma once

#include "game/items/RewardRow.h"
#include "tessel/control/ListView.h"

namespace club {

class RewardStrip : public ListView<ItemBox, GameItem> {
 public:
  explicit RewardStrip(const Cells& cells = {.view = {500, 110}, .cell = {110, 110}, .horizontal = true});
  void initView(const Value& contents, const RewardRow& options = {});

  // A drag takes the list around it along. Else it moves only one of them, by the way it begins.
  bool dragsBothWays = true;
  bool wantsDrag(Vec2 way) const override { return dragsBothWays || ScrollList::wantsDrag(way); }
  void onDrag(const PointerEvent& event) override;
};

}  // namespace club
