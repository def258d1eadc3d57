// The price of a card's next training: a vitamin, or nothing if the card has a free training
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
