// A corner label for items in a shop, such as "Hot-sale".
//
//   hot->initView(row, isFirstPurchase);  // `isFirstPurchase`: the player hasn't bought the item yet
#pragma once

#include "host/Graphics.h"
#include "tessel/View.h"

namespace club {

struct HotMark : View {
  Ui<Image> hotImage{this, "hotImage"};
  Ui<Text> hotText{this, "hotText"};

  void initView(const Value& row, bool isFirstPurchase);
};

}  // namespace club
