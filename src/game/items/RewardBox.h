// Shows the items of a reward one after another, with their names.
#pragma once

#include "game/card/CardFace.h"
#include "game/items/ItemBox.h"
#include "host/ClarifiedText.h"

namespace club {

class RewardBox : public View {
 public:
  Ui<ClarifiedText> name{this, "name"};
  Ui<ItemBox> item{this, "item", Size{110, 140}};
  Ui<PlayersCardItem> card{this, "card"};

  void initView(const Value& received);
  bool showNextItem();

 private:
  std::vector<GameItem> remainingItems_;  // in reverse order: the next item is at the end
};

}  // namespace club
