// The power of a card or team. The digits roll when the power changes.
//
//   Ui<PowerCounter> power{this, "powerParent", 7, 4.0};
//   view->power->initPower(getTotalPower(team));
#pragma once

#include <optional>
#include <vector>

#include "host/Graphics.h"
#include "host/Tween.h"
#include "host/Ui.h"

namespace club {

class PowerDigit;

class PowerCounter : public View {
 public:
  explicit PowerCounter(int digitCount = 6, double combinedRollSeconds = 3);
  void initPower(double power, bool atOnce = false);
  int64_t power() const { return displayedPower_.value_or(0); }

 private:
  std::vector<std::shared_ptr<PowerDigit>> digits_;  // from the ones upwards
  double secondsPerDigit_;
  std::optional<int64_t> displayedPower_;
  TaskHandle rollAnimation_;

  Task<> land(std::vector<int> newFaces);
};

// Briefly shows by how much the power has changed, such as "+50"
class PowerChangeValue : public View {
 public:
  void initPower(double power);
  void initView(const std::string& text);
  void forget() { lastPower_.reset(); }  // call this before showing another card

 private:
  Ui<Node> content{this, "content"};
  Ui<Text> valueText{content, "valueText"};
  std::optional<double> lastPower_;
  std::optional<Tween> animation_;
};

}  // namespace club
