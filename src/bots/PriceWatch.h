// Checks that pages announce every cost and every reward. Compares the changes of the account with the texts
// that the player has seen.
//
//   PriceWatch prices;
//   prices.beforeTouch();
//   tap(button);
//   prices.afterwards();                     // call again when new texts may appear, such as a toast
//   EXPECT_EQ(prices.unannouncedChanges(), "");  // "30 diamonds not announced"
//
// The checks read texts on purpose: a price that only the program knows doesn't help a player. A match is
// paid for at its end, and rewards have pages of their own, so the checks wait for these pages.
#pragma once

#include <deque>
#include <set>
#include <string>

#include "host/Modules.h"

namespace club::terminal {

class PriceWatch {
 public:
  // `minKeptPages` is the number of pages that may lie between a price and its payment, such as confirmations
  // and failed attempts. During the first `replyTime` seconds after a touch, any number of pages may follow,
  // because quiet requests don't block the player.
  explicit PriceWatch(size_t minKeptPages = 2, double replyTime = 0)
      : minKeptPages_(minKeptPages), replyTime_(replyTime) {}

  void beforeTouch();
  void afterwards();
  // Returns all costs and rewards since the last touch that no page has shown
  std::string unannouncedChanges();
  std::string unannouncedPrices();  // returns only the costs; can be called while replies are still arriving

 private:
  using Texts = std::set<std::string>;
  struct TouchedPage {
    Texts texts;
    double at = 0;  // time of the last touch
  };
  size_t minKeptPages_;
  double replyTime_;
  std::deque<TouchedPage> pages_{{}};  // the newest page is at the end
  Texts textsAfterTouch_;

  void rememberPage(Texts page);
};

}  // namespace club::terminal
