#include "tessel/control/Stepper.h"

#include <algorithm>

#include "host/Labels.h"

namespace club {

constexpr double acceleration = 1;

Stepper::Stepper() {
  maxBtn->hide();
  repeat(*minusBtn, -1);
  repeat(*plusBtn, 1);
  plusBtn->onDown([this] { isMaxReported_ = false; });
  set(number_);
}

void Stepper::setRange(int min, int max) {
  min_ = min;
  max_ = std::max(min, max);
  set(number_);
}

void Stepper::set(int number) {
  number_ = std::clamp(number, min_, max_);
  numTxt->set(number_);
  minusBtn->acceptTouches(number_ > min_);
  plusBtn->acceptTouches(number_ < max_ || onTapBeyondMax);
}

void Stepper::showMaxButton(int targetNumber) {
  maxBtn->show();
  maxBtn->onClickIf([this, targetNumber] { return number_ != std::clamp(targetNumber, min_, max_); },
                    [this, targetNumber] { go(targetNumber); });
}

void Stepper::go(int number) {
  const int oldNumber = number_;
  set(number);
  if (number_ != oldNumber) onChange(number_);
}

void Stepper::repeat(VmButton& button, int step) {
  const auto once = [this, step] {
    if (step > 0 && number_ == max_ && !std::exchange(isMaxReported_, true)) onTapBeyondMax();
    go(number_ + step);
  };
  button.onHold(
      {.acceleration = acceleration, .clickCallback = once, .durationCallback = [once](int) { once(); }});
}

LABELS({"minusBtn", "decrease"}, {"plusBtn", "increase"}, {"numTxt", "now"});

}  // namespace club
