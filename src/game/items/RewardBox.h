// Shows what a reward holds one after the other, with its name below.
#pragma once

#include "game/card/CardFace.h"
#include "game/items/ItemBox.h"

namespace club {

class RewardBox : public View {
 public:
  Ui<Text> name{this, "name"};
  Ui<ItemBox> item{this, "item", Size{110, 140}};
  Ui<PlayersCardItem> card{this, "card"};

  void initView(const Value& received);
  bool showNext();  // false when nothing is left: the last one stays

 private:
  std::vector<GameItem> remainingItems_;  // the next one last
};

}  // namespace club
