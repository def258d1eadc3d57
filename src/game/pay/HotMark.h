// A corner label for items in a shop, such as "Hot-sale".
//
//   hot->initView(row, isFirstPurchase);  // `isFirstPurchase`: the player hasn't bought the item yet
#pragma once

#include "game/AssetFinder.h"
#include "host/Graphics.h"
#include "tessel/View.h"

namespace club {

struct HotMark : View {
  Ui<Image> hotImage{this, "hotImage"};
  Ui<Text> hotText{this, "hotText"};

  void initView(const Value& row, bool isFirstPurchase) {
    constexpr int always = 1, untilBought = 2, red = 1;
    const int flagLogic = row["flagLogic"].toint();
    show((flagLogic == always || (flagLogic == untilBought && isFirstPurchase)) && row["flag"] == red &&
         !row["content"].text().empty());
    hotImage->sprite = getRecommendCornerIcon("Red");
    hotText->set(row["content"]);
  }
};

}  // namespace club
