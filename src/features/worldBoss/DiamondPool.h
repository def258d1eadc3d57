// The world boss's pool of diamonds: its opening time, its size, and the player's share
#pragma once

#include "features/worldBoss/WorldBoss.h"
#include "tessel/View.h"

namespace club::worldBoss {

struct DiamondPoolView : View {
  Ui<Text> title{this, "title"}, amount{this, "amount"}, detail{this, "detail"}, tip{this, "tip"},
      timeTip{this, "timeTip"};
  Ui<Node> tipImage{this, "tipImage"}, grabbed{this, "grabbed"};
  Ui<VmButton> btnGrab{this, "btnGrab"}, btnHelp{this, "btnHelp"};
  Ui<Text> grabText{btnGrab, "label"};

  Callback<> onTimeUp;

  DiamondPoolView();
  void initView(const EventStatus& status);

 private:
  TaskHandle countdown_;
  void startCountdown(const Value& secondsLeft, EventStatus::Pool pool);
};

void showDiamondShare(double diamonds, const EventStatus& status);

}  // namespace club::worldBoss
