// Checks that the game tells the player about costs and rewards.
//
//   HiddenCostDetector prices;
//   prices.recordBeforeTouch();
//   tap(button);
//   prices.recordAfterTouch();                       // call again when new texts may appear, such as a toast
//   EXPECT_EQ(prices.takeHiddenBalanceChanges(), "");  // "30 diamonds not announced"
#pragma once

#include <deque>
#include <set>
#include <string>

#include "host/Modules.h"

namespace club::terminal {

class HiddenCostDetector {
 public:
  // Prices on the remembered pages count as announced.
  explicit HiddenCostDetector(size_t minRememberedPages = 2, double minRememberedSeconds = 0)
      : minRememberedPages_(minRememberedPages), minRememberedSeconds_(minRememberedSeconds) {}

  void recordBeforeTouch();
  void recordAfterTouch();
  std::string takeHiddenBalanceChanges();
  std::string takeHiddenCharges();  // ignores rewards

 private:
  using Texts = std::set<std::string>;
  struct RememberedPage {
    Texts texts;
    double lastSeenAt = 0;
  };
  size_t minRememberedPages_;
  double minRememberedSeconds_;
  std::deque<RememberedPage> pages_{{}};
  Texts textsAfterTouch_;

  void rememberPage(Texts page);
};

}  // namespace club::terminal
