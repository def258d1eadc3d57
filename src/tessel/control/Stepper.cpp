#include "tessel/control/Stepper.h"

#include <algorithm>

#include "host/Words.h"

namespace club {

constexpr double acceleration = 1;  // steps a second, with every second that a button is held

Stepper::Stepper() {
  maxBtn->hide();
  repeat(*minusBtn, -1);
  repeat(*plusBtn, 1);
  plusBtn->onDown([this] { told_ = false; });
  set(number_);
}

void Stepper::between(int least, int most) {
  least_ = least;
  most_ = std::max(least, most);
  set(number_);
}

void Stepper::set(int number) {
  number_ = std::clamp(number, least_, most_);
  numTxt->set(number_);
  minusBtn->onPointEventHandle(number_ > least_);
}

void Stepper::offer(int number) {
  maxBtn->show();
  maxBtn->onClickWhile([this, number] { return number_ != std::clamp(number, least_, most_); },
                       [this, number] { go(number); });
}

void Stepper::go(int number) {
  const int before = number_;
  set(number);
  if (number_ != before) changed(number_);
}

void Stepper::repeat(VmButton& button, int step) {
  const auto once = [this, step] {
    if (step > 0 && number_ == most_ && !std::exchange(told_, true)) atMost();
    go(number_ + step);
  };
  button.onHold(
      {.acceleration = acceleration, .clickCallback = once, .durationCallback = [once](int) { once(); }});
}

WORDS({"minusBtn", "less"}, {"numTxt", "now"});

}  // namespace club
