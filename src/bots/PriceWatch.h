// Checks that pages announce every cost and every reward.
//
//   PriceWatch prices;
//   prices.recordBeforeTouch();
//   tap(button);
//   prices.recordAfterTouch();                   // call again when new texts may appear, such as a toast
//   EXPECT_EQ(prices.unannouncedChanges(), "");  // "30 diamonds not announced"
//
// Reads only visible texts, because a price that only the program knows doesn't help a player.
#pragma once

#include <deque>
#include <set>
#include <string>

#include "host/Modules.h"

namespace club::terminal {

class PriceWatch {
 public:
  // A price counts as announced if it was on one of the last `minRememberedPages` pages, or on any page in
  // the last `minRememberedSeconds` seconds.
  explicit PriceWatch(size_t minRememberedPages = 2, double minRememberedSeconds = 0)
      : minRememberedPages_(minRememberedPages), minRememberedSeconds_(minRememberedSeconds) {}

  void recordBeforeTouch();
  void recordAfterTouch();
  std::string unannouncedChanges();
  std::string unannouncedPrices();  // checks only costs; works while replies are still arriving

 private:
  using Texts = std::set<std::string>;
  struct RememberedPage {
    Texts texts;
    double at = 0;
  };
  size_t minRememberedPages_;
  double minRememberedSeconds_;
  std::deque<RememberedPage> pages_{{}};
  Texts textsAfterTouch_;

  void rememberPage(Texts page);
};

}  // namespace club::terminal
