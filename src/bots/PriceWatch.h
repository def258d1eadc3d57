// Checks that pages announce every cost and every reward.
//
//   PriceWatch prices;
//   prices.beforeTouch();
//   tap(button);
//   prices.afterwards();                     // call again when new texts may appear, such as a toast
//   EXPECT_EQ(prices.unannouncedChanges(), "");  // "30 diamonds not announced"
//
// Reads the texts on purpose: a price that only the program knows doesn't help a player.
#pragma once

#include <deque>
#include <set>
#include <string>

#include "host/Modules.h"

namespace club::terminal {

class PriceWatch {
 public:
  // `minKeptPages` pages, such as confirmations, may lie between a price and its payment. Within `replyTime`
  // seconds, any number of pages may, because quiet requests don't block the player.
  explicit PriceWatch(size_t minKeptPages = 2, double replyTime = 0)
      : minKeptPages_(minKeptPages), replyTime_(replyTime) {}

  void beforeTouch();
  void afterwards();
  std::string unannouncedChanges();
  std::string unannouncedPrices();  // only the costs; works while replies are still arriving

 private:
  using Texts = std::set<std::string>;
  struct TouchedPage {
    Texts texts;
    double at = 0;
  };
  size_t minKeptPages_;
  double replyTime_;
  std::deque<TouchedPage> pages_{{}};
  Texts textsAfterTouch_;

  void rememberPage(Texts page);
};

}  // namespace club::terminal
