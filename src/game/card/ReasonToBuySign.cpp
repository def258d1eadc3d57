#include "game/card/ReasonToBuySign.h"

#include "core/Lang.h"
#include "game/card/ReasonToBuy.h"
#include "host/Labels.h"

namespace club {

void ReasonToBuySign::initView(const Value& offer) {
  const Value cid = offer["cid"];
  const ReasonToBuy reason = cid.isAbsent() ? ReasonToBuy::None : reasonToBuy(cid);
  const bool isForStory = reason == ReasonToBuy::Letter;
  const bool isInLetter = isForStory || offer["activityLetter"].num() == 1;
  cardIDTxt->show(isInLetter);
  cardIDTxt->set(
      trans("transferMarket_letter", isForStory ? idOfLetterAskingFor(cid) : trans("menu_activity")));
  bestPartner->show(!isInLetter && reason == ReasonToBuy::BestPartner);
  chemical->show(!isInLetter && reason == ReasonToBuy::Chemistry);
}

LABELS({"cardIDTxt", "(wanted in #)"});

ICON_LABELS({"sign/bestPartner", "(a starter's skill needs him)"},
            {"sign/chemical", "(chemistry with a starter)"});

}  // namespace club
