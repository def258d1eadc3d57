// Shows how many fragments of the wanted item the player has, if the reward contained the item or a fragment.
#pragma once

#include "tessel/View.h"

namespace club::story {

inline constexpr Color lockedTint{0, 1, 1};

int requiredPieceCount(const std::string& equipment);

struct WantedItemPanel : View {
  Ui<Text> nameTxt{this, "nameTxt"}, countTxt{this, "countTxt"};
  Ui<Image> debrisImg{this, "debrisImg"};

  void initView(const Value& received);  // call this after the reward has been granted
};

}  // namespace club::story
