// What the next training of a player takes, on the button that begins it: nothing, if he has won one in the
// league, else a vitamin.
#pragma once

#include "game/card/CardModel.h"
#include "tessel/View.h"

namespace club::cardDetail {

struct TrainingCost : View {
  Ui<Node> free{this, "free"}, vitamin{this, "vitamin"};
  void initView(const CardModel& card);
};

bool canPayTraining(const CardModel& card);

}  // namespace club::cardDetail
