// The price of a button, or of all buttons in the same parent object. The terminal adds the currency's name,
// and prevents accidental payments:
//
//   Ui<Price> price{this, "price"};          // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};  // in money, see `Currency.h`
#pragma once

#include <string_view>

#include "host/Graphics.h"

namespace club {

struct Price : Text {
  static constexpr std::string_view ticket = "ticket";  // for a ticket that buys nothing else
  std::string_view currency;
  explicit Price(std::string_view key = "d") : currency(key) {}
};

}  // namespace club
