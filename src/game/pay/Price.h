// What a touch costs, as it's written on the button, or beside all that it may be paid by. Whoever reads the screen in
// place of seeing it is told the currency, and pays nothing by a slip. "" costs nothing.
//
//   Ui<Price> price{this, "price"};                     // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};             // in money, see `Currency.h`
//   icon->sprite = currencyIcon(offer["type"].text());  // a picture beside it says which one it is now
#pragma once

#include <string_view>

#include "host/Graphics.h"

namespace club {

struct Price : Text {
  std::string_view currency;
  explicit Price(std::string_view of = "d") : currency(of) {}
};

}  // namespace club
