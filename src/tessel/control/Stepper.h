// A number with buttons to raise and lower it. While a button is held, the number changes faster and faster.
//
//   Ui<Stepper> count{this, "count"};
//
//   count->onChange = [this](int number) { total->set(number * price); };
//   count->onTapBeyondMax = [] { showToast("can_buy_is_full"); };  // set this before the range
//   count->setRange(1, most);
#pragma once

#include "tessel/View.h"

namespace club {

class Stepper : public View {
 public:
  Stepper();

  void setRange(int min, int max);
  void set(int number);
  int number() const { return number_; }
  void showMaxButton(int targetNumber);

  Callback<int> onChange;
  Callback<> onTapBeyondMax;

 private:
  Ui<VmButton> minusBtn{this, "minusBtn"}, plusBtn{this, "plusBtn"}, maxBtn{this, "maxBtn"};
  Ui<Text> numTxt{this, "numTxt"};
  int min_ = 1, max_ = 1, number_ = 1;
  bool isMaxReported_ = false;

  void go(int number);
  void repeat(VmButton& button, int step);
};

}  // namespace club
