#include "game/card/ReasonToBuySign.h"

#include "core/Lang.h"
#include "game/card/ReasonToBuy.h"
#include "host/Labels.h"

namespace club {

void ReasonToBuySign::initView(const Value& offer) {
  const Value cid = offer["cid"];
  const ReasonToBuy mark = cid.isAbsent() ? ReasonToBuy::None : reasonToBuy(cid);
  const bool isForStory = mark == ReasonToBuy::Letter;
  const bool isInLetter = isForStory || offer["activityLetter"].num() == 1;
  cardIDTxt->show(isInLetter);
  cardIDTxt->set(
      trans("transferMarket_letter", isForStory ? idOfLetterAskingFor(cid) : trans("menu_activity")));
  bestPartner->show(!isInLetter && mark == ReasonToBuy::BestPartner);
  chemical->show(!isInLetter && mark == ReasonToBuy::Chemistry);
}

LABELS({"cardIDTxt", "(wanted in #)"});

ICON_LABELS({"sign/bestPartner", "(a starter's skill needs him)"},
            {"sign/chemical", "(chemistry with a starter)"});

}  // namespace club
