#include "ui/example/OfferView.h"

#include "core/Format.h"
#include "ui/example/OfferModel.h"

namespace club {

REGISTER_VIEW(OfferView, "ui/scene/example/OfferView", "Assets/Example/Offer.prefab");

void OfferView::start() {
  btnHaggle->regOnButtonClick([this] { clickHaggle(); });
}

void OfferView::EnterScene() {
  shown.on<&OfferView::showPrice>(OfferModel_Changed);
  shown.run(countDown());
  showPrice();
}

void OfferView::showPrice() { price->set(formatIntWithComma(OfferModel{}.price())); }

Task<> OfferView::countDown() {
  const OfferModel model;
  while (model.secondsLeft() > 0) {
    timeLeft->set(convertSecondToTime(model.secondsLeft()));
    co_await nextFrame();
    model.pass(gameClock().unscaledDelta);
  }
  offer->hide();
}

}  // namespace club
