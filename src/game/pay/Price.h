// The price of an action, shown in a button or beside it. The terminal adds the price to the button's label,
// as in "refresh for 100 diamonds", and Enter doesn't select the button by default.
//
// A price beside several buttons applies to all of them. An empty text means that the action is free.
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
