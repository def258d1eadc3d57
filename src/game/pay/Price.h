// An amount of a currency, and a price. The terminal writes the currency's name instead of drawing its picture.
//
// A button knows its price, so the terminal can prevent accidental payments. The price is a part of the button, or a
// `PricedButton` gets the price that stands beside it:
//
//   Ui<Price> cost{btnSign, "cost", "m"};             // in money, see `Currency.h`
//
//   Ui<Price> price{this, "price"};                   // in diamonds
//   Ui<PricedButton> btnBuy{this, "btnBuy", *price};
//   price->currency = offer["type"].text();           // in the offer's currency
//
// The type of the price says what a touch of the button does:
//
//   Price        pays at once, so the player must confirm the touch
//   AskedPrice   opens a question, which is the only confirmation
//   PriceTag     opens a dialog where the player sees the `Price` and buys
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "host/Graphics.h"
#include "tessel/VmButton.h"

namespace club {

struct Amount : Text {
  std::string currency;
  explicit Amount(std::string key = "d") : currency(std::move(key)) {}
};

struct PriceTag : Amount {
  using Amount::Amount;
};

struct Price : PriceTag {
  static constexpr const char* ticket = "ticket";  // for a ticket that buys nothing else
  bool hasQuestion = false;                        // true for an `AskedPrice`; can change with the offer
  using PriceTag::PriceTag;
};

struct AskedPrice : Price {
  explicit AskedPrice(std::string key = "d") : Price(std::move(key)) { hasQuestion = true; }
};

struct PricedButton : VmButton {
  const std::shared_ptr<const PriceTag> price;
  explicit PricedButton(PriceTag& tag) : price(tag.sharedThis<PriceTag>()) {}
};

}  // namespace club
