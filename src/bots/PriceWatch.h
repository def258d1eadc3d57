// Checks that pages announce every cost and every reward.
//
//   PriceWatch prices;
//   prices.beforeTouch();
//   tap(button);
//   prices.afterwards();                     // call again when new texts may appear, such as a toast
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
  // the last `replyTime` seconds.
  explicit PriceWatch(size_t minRememberedPages = 2, double replyTime = 0)
      : minRememberedPages_(minRememberedPages), replyTime_(replyTime) {}

  void beforeTouch();
  void afterwards();
  std::string unannouncedChanges();
  std::string unannouncedPrices();  // checks only costs; works while replies are still arriving

 private:
  using Texts = std::set<std::string>;
  struct RememberedPage {
    Texts texts;
    double at = 0;
  };
  size_t minRememberedPages_;
  double replyTime_;
  std::deque<RememberedPage> pages_{{}};
  Texts textsAfterTouch_;

  void rememberPage(Texts page);
};

}  // namespace club::terminal
