// The price of an action. On a button, it belongs to this button. Otherwise it belongs to all buttons around
// it, except those on cards. In the terminal the currency is part of the button's label, as in "refresh for
// 100 diamonds". Neither Enter nor input that arrives late can pay a price by accident
// (`terminal/Consequences.h`). An empty text means that the action is free.
//
//   Ui<Price> price{this, "price"};                     // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};             // in money, see `Currency.h`
//   Ui<Price> price{this, "price", ""};                 // in what is shown beside it, such as tickets
//   icon->sprite = currencyIcon(offer["type"].text());  // an icon beside the price overrides its currency
#pragma once

#include <string_view>

#include "host/Graphics.h"

namespace club {

struct Price : Text {
  std::string_view currency;
  explicit Price(std::string_view of = "d") : currency(of) {}
};

}  // namespace club
