/*
 * Draws the offers from the store and hands taps to the callbacks that the controller has set.
 */
#include "ui/example/OfferView.h"

#include "core/Format.h"
#include "ui/example/OfferModel.h"

namespace club {

REGISTER_VIEW(OfferView, "ui/scene/example/OfferView", "Assets/Example/Offer.prefab");

void OfferView::start() {
  btnBack->onClick([this] { clickBack(); });
  offers->fill = [this](OfferRow& row, const Value& offer) {
    row.name->set(offer["name"]);
    row.price->set(formatIntWithComma(offer["price"]));
    row.sold->show(offer["sold"].truth());
    // The offer is captured by value because the tap comes long after fill has returned.
    row.btnBuy->onClick([this, offer] { clickBuy(offer); });
  };
}

void OfferView::initView(const Value& place) { offers->refresh(OfferModel{}.offers(), place); }

void OfferView::showTime(double left) { timeLeft->set(convertSecondToTime(left)); }

}  // namespace club
