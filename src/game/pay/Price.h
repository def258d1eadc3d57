// What a touch costs. Written on a button it speaks for that one, else for all that can be touched around it, but for
// cards. Who plays in the terminal reads the currency, as in "refresh for 100 diamonds", and neither Enter nor a line
// that comes too late pays it (`terminal/Consequences.h`). While the text is "", nothing is paid.
//
//   Ui<Price> price{this, "price"};                     // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};             // in money, see `Currency.h`
//   Ui<Price> price{this, "price", ""};                 // in what stands beside it, such as tickets
//   icon->sprite = currencyIcon(offer["type"].text());  // a picture beside it goes before what is said here
#pragma once

#include <string_view>

#include "host/Graphics.h"

namespace club {

struct Price : Text {
  std::string_view currency;
  explicit Price(std::string_view of = "d") : currency(of) {}
};

}  // namespace club
