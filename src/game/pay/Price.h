// An amount of a currency, and a price. The terminal writes the currency's name instead of drawing its picture.
// A `Price` belongs to its button, or to all buttons in the same parent object, and the terminal prevents
// accidental payments:
//
//   Ui<Price> price{this, "price"};          // in diamonds
//   Ui<Price> price{btnSign, "price", "m"};  // in money, see `Currency.h`
//   price->currency = offer["type"].text();  // in the offer's currency
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club {

struct Amount : Text {
  std::string currency;
  explicit Amount(std::string key = "d") : currency(std::move(key)) {}
};

// The price of an offer whose button only opens a dialog. There the player sees the `Price` and buys.
struct PriceTag : Amount {
  using Amount::Amount;
};

struct Price : PriceTag {
  static constexpr const char* ticket = "ticket";  // for a ticket that buys nothing else
  using PriceTag::PriceTag;
};

}  // namespace club
