// Shows whether a training session is free or costs a vitamin.
#pragma once

#include "game/card/CardModel.h"
#include "tessel/View.h"

namespace club::cardDetail {

struct TrainingCost : View {
  Ui<Node> free{this, "free"}, vitamin{this, "vitamin"};
  void initView(const CardModel& card);
};

bool canAffordTraining(const CardModel& card);

}  // namespace club::cardDetail
