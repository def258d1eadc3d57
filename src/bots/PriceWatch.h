// Whoever touches something has read what it costs, and then reads what he got: this compares the account
// with the pages that he saw.
//
//   PriceWatch prices;
//   prices.beforeTouch();
//   tap(button);
//   prices.afterwards();             // as often as something new may be told, and be it by a toast
//   EXPECT_EQ(prices.untold(), "");  // "30 diamonds went untold"
//
// It goes by the words on purpose: a price that the program knows is of no use to who doesn't read it.
//
// A match is paid for when it's over, and rewards have a page for each kind: only then is there something to
// tell.
#pragma once

#include <deque>
#include <set>
#include <string>

#include "host/Modules.h"

namespace club::terminal {

class PriceWatch {
 public:
  // How many pages may lie between a price and its payment: questions, and what went wrong at first. He turns
  // any number while an answer for which he needn't wait takes so many seconds.
  explicit PriceWatch(size_t pages = 2, double answer = 0) : minPages_(pages), replyTime_(answer) {}

  void beforeTouch();
  void afterwards();
  std::string unannouncedCosts();   // since the touch
  std::string unannouncedPrices();  // where nobody waits for what the touch brings

 private:
  using Texts = std::set<std::string>;
  struct TouchedPage {
    Texts texts;
    double at = 0;  // the last time
  };
  size_t minPages_;
  double replyTime_;
  std::deque<TouchedPage> pages_{{}};  // the last one at the end
  Texts textsAfterTouch_;              // what has followed

  void turnTo(Texts page);
};

}  // namespace club::terminal
