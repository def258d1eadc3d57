// Shows the player's progress towards the wanted item.
#pragma once

#include "tessel/View.h"

namespace club::story {

int requiredPieceCount(const std::string& equipment);

struct WantedItemPanel : View {
  Ui<Text> nameTxt{this, "nameTxt"}, countTxt{this, "countTxt"};
  Ui<Image> debrisImg{this, "debrisImg"};

  void initView(const Value& reward);  // call this after the reward has been granted
};

}  // namespace club::story
