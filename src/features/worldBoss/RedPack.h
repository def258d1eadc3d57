// The pool of diamonds: when it opens, what it holds, and what was grabbed.
#pragma once

#include "features/worldBoss/WorldBoss.h"
#include "tessel/View.h"

namespace club::worldBoss {

struct RedPackView : View {
  Ui<Text> title{this, "title"}, amount{this, "amount"}, detail{this, "detail"}, tip{this, "tip"},
      timeTip{this, "timeTip"};
  Ui<Node> tipImage{this, "tipImage"}, grabbed{this, "grabbed"};
  Ui<VmButton> btnGrab{this, "btnGrab"}, btnHelp{this, "btnHelp"};
  Ui<Text> grabText{btnGrab, "label"};

  Callback<> onTimeUp;  // it has opened, or closed

  RedPackView();
  void initView(const BossStatus& standing);

 private:
  TaskHandle countdown_;
  void startCountdown(const Value& secondsLeft, BossStatus::Pool pool);
};

void showResult(double diamonds, const BossStatus& standing);  // and how it came to be so many

}  // namespace club::worldBoss
