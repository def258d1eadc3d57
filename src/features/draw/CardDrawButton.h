// A button that draws one card or ten, and shows the price
#pragma once

#include "features/draw/Draw.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "host/Graphics.h"
#include "host/Ui.h"
#include "tessel/VmButton.h"

namespace club::draw {

struct CardDrawButton : VmButton {
  Ui<Price> price{this, "price"}, cost{this, "drawCost"};
  Ui<Node> free{this, "freeTxtGO"}, ticket{this, "item"};
  Ui<Image> diamond{this, "d"}, points{this, "fp"};

  CardDrawButton() {
    diamond->sprite = currencyIcon("d");
    points->sprite = currencyIcon("fp");
  }
  void initView(const CardDrawKind& kind, bool isTen, Presentation presentation) {
    const double amount = kind.price(isTen);  // 0 if this number of cards isn't on offer now
    const auto isPaidWith = [&](Payment payment) { return amount > 0 && kind.payment(isTen) == payment; };
    const bool costsDiamonds = isPaidWith(Payment::Diamonds);
    // A price in diamonds is in `price` on the draw screen, and in `cost` in the store.
    const bool showsAmountInPrice =
        isPaidWith(Payment::Points) || (costsDiamonds && presentation == Presentation::Animated);
    free->show(isPaidWith(Payment::Free));
    ticket->show(isPaidWith(Payment::Ticket));
    diamond->show(costsDiamonds);
    points->show(isPaidWith(Payment::Points));
    price->show(showsAmountInPrice || isPaidWith(Payment::Ticket));
    price->currency = isPaidWith(Payment::Ticket) ? Price::ticket : isPaidWith(Payment::Points) ? "fp" : "d";
    price->setCount(showsAmountInPrice ? amount : 1, "x ");
    price->hasQuestion = cost->hasQuestion = costsDiamonds;
    cost->show(costsDiamonds && !showsAmountInPrice);
    cost->set(amount);
  }
};

}  // namespace club::draw
