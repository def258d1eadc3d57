#include "game/card/OfferSign.h"

#include "core/Lang.h"
#include "game/card/OfferMark.h"
#include "host/Labels.h"

namespace club {

void OfferSign::initView(const Value& offer) {
  const Value cid = offer["cid"];
  const OfferMark mark = cid.isAbsent() ? OfferMark::None : offerMark(cid);
  const bool isForStory = mark == OfferMark::Letter;
  const bool isInLetter = isForStory || offer["activityLetter"].num() == 1;
  cardIDTxt->show(isInLetter);
  cardIDTxt->set(
      trans("transferMarket_letter", isForStory ? idOfLetterAskingFor(cid) : trans("menu_activity")));
  bestPartner->show(!isInLetter && mark == OfferMark::BestPartner);
  chemical->show(!isInLetter && mark == OfferMark::Chemistry);
}

LABELS({"cardIDTxt", "wanted in"});

ICON_LABELS({"sign/bestPartner", "(a starter's best partner)"},
            {"sign/chemical", "(chemistry with a starter)"});

}  // namespace club
