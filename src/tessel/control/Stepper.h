// A number that the player raises and lowers, ever faster while he holds a button.
//
//   Ui<Stepper> count{this, "count"};
//
//   count->between(1, most);
//   count->changed = [this](int number) { total->set(number * price); };
//   count->onMaxReached = [] { showToast("can_buy_is_full"); };  // he wants still more: told once a press
#pragma once

#include "tessel/View.h"

namespace club {

class Stepper : public View {
 public:
  Stepper();

  // Both keep the number within what is allowed, and call nothing.
  void between(int least, int most);
  void set(int number);
  int number() const { return number_; }
  void offer(int number);  // a button that goes there at once

  Callback<int> changed;  // by the player
  Callback<> onMaxReached;

 private:
  Ui<VmButton> minusBtn{this, "minusBtn"}, plusBtn{this, "plusBtn"}, maxBtn{this, "maxBtn"};
  Ui<Text> numTxt{this, "numTxt"};
  int min_ = 1, max_ = 1, number_ = 1;
  bool isMaxReported_ = false;

  void go(int number);
  void repeat(VmButton& button, int step);
};

}  // namespace club
