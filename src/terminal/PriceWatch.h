// Whoever touches something has read what it costs, and then reads what he got: this compares the account
// with the pages that he saw.
//
//   PriceWatch prices;
//   prices.beforeTouch();
//   tap(button);
//   prices.afterwards();             // as often as something new may be told, and be it by a toast
//   EXPECT_EQ(prices.untold(), "");  // "30 diamonds went untold"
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
  // How many pages may lie between a price and its payment: questions, and what went wrong at first.
  explicit PriceWatch(size_t pages = 2) : pages_(pages) {}

  void beforeTouch();
  void afterwards();
  std::string untold();        // since the touch
  std::string untoldPrices();  // where nobody waits for what the touch brings

 private:
  using Texts = std::set<std::string>;
  std::deque<Texts> pages_;  // that were touched, the last one at the end
  Texts after_;              // what has followed
};

}  // namespace club::terminal
