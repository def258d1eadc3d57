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

  Callback<> timeIsOver;  // it has opened, or closed

  RedPackView();
  void initView(const Standing& standing);

 private:
  TaskHandle counting_;
  void countDownTo(const Value& secondsLeft, Standing::Pool pool);
};

void showGrabbed(double diamonds, const Standing& standing);  // and how it came to be so many

}  // namespace club::worldBoss
