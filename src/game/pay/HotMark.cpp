#include "game/pay/HotMark.h"

#include "game/AssetFinder.h"
#include "host/Labels.h"

namespace club {

void HotMark::initView(const Value& row, bool isFirstPurchase) {
  constexpr int always = 1, untilBought = 2, red = 1;
  const int flagLogic = row["flagLogic"].toint();
  show((flagLogic == always || (flagLogic == untilBought && isFirstPurchase)) && row["flag"] == red &&
       !row["content"].text().empty());
  hotImage->sprite = getRecommendCornerIcon("Red");
  hotText->set(row["content"]);
}

LABELS({"hotText", ""});

}  // namespace club
