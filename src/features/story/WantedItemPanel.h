// In the dialogs after a match or a rush: how much is still missing of the equipment that the player came
// for, if it was among what he got.
#pragma once

#include "tessel/View.h"

namespace club::story {

inline constexpr Color lockedTint{0, 1, 1};  // of pictures of what isn't open or won yet

int pieceCountFor(const std::string& equipment);  // that make one

struct WantedItemPanel : View {
  Ui<Text> nameTxt{this, "nameTxt"}, countTxt{this, "countTxt"};
  Ui<Image> debrisImg{this, "debrisImg"};

  void initView(const Value& received);  // a reward that the account has already
};

}  // namespace club::story
