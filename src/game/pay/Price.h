// The price of an action. Inside a button, it applies to that button. Otherwise it applies to all buttons in
// the same part of the screen, except those on cards. The terminal adds it to their labels, as in "refresh
// for 100 diamonds", and prevents accidental payments (`terminal/Consequences.h`). An empty text means that
// the action is free.
//
//   Ui<Price> price{this, "price"};                     // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};             // in money, see `Currency.h`
//   Ui<Price> price{this, "price", ""};                 // the currency is shown beside the price
//   icon->sprite = currencyIcon(offer["type"].text());  // an icon beside the price overrides its currency
#pragma once

#include <string_view>

#include "host/Graphics.h"

namespace club {

struct Price : Text {
  std::string_view currency;
  explicit Price(std::string_view key = "d") : currency(key) {}
};

}  // namespace club
