// A skill in a panel or a list.
#pragma once

#include "game/card/SkillItemModel.h"
#include "tessel/View.h"

namespace club::cardDetail {

class SkillItem : public VmButton {
 public:
  void initView(const SkillItemModel& skill, bool canGrow, bool sleeps);  // its partner isn't in the line-up
  void initViewInSearch(const SkillItemModel& skill);                     // only which one it is

 private:
  Ui<Image> icon{this, "icon"};
  Ui<Text> name{this, "name"}, lockTip{this, "lockTip"};
  Ui<Node> levelBg{this, "levelBg"}, levelUpSign{this, "levelUpSign"}, notActive{this, "notActive"};
  Ui<Text> level{levelBg, "level"};
  TaskHandle pulsing_;
};

}  // namespace club::cardDetail
