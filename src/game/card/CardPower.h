// The power of a card or a team, in digits that roll to it when it changes.
//
//   Ui<CardPower> power{this, "powerParent", 7, 4.0};  // seven digits, which roll for some four seconds
//   view->power->initPower(getTotalPower(team));
#pragma once

#include <optional>
#include <vector>

#include "host/Graphics.h"
#include "host/Tween.h"
#include "host/Ui.h"

namespace club {

class PowerDigit;

class CardPower : public View {
 public:
  explicit CardPower(int digits = 6, double totalTime = 3);
  void initPower(double power, bool atOnce = false);  // the first one shows at once, whatever is asked
  int64_t power() const { return displayedPower_.value_or(0); }

 private:
  std::vector<std::shared_ptr<PowerDigit>> digits_;  // the units first
  double time_;                                      // that a digit takes to come to rest
  std::optional<int64_t> displayedPower_;
  TaskHandle finish_;

  Task<> land(std::vector<int> faces);
};

// What a card has just gained or lost, for a moment: +35
class PowerChangeValue : public View {
 public:
  void initPower(double power);
  void initView(const std::string& text);     // any other text in its place
  void forget() { displayedPower_.reset(); }  // another card comes, with which there is nothing to compare

 private:
  Ui<Node> content{this, "content"};
  Ui<Text> valueText{content, "valueText"};
  std::optional<double> displayedPower_;
  std::optional<Tween> animation_;
};

}  // namespace club
