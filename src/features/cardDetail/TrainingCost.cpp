#include "features/cardDetail/TrainingCost.h"

#include "game/account/Stock.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"

namespace club::cardDetail {

void TrainingCost::initView(const CardModel& card) {
  free->show(card.getFreeTrainings() > 0);
  vitamin->show(!free->isShown());
}

bool canAffordTraining(const CardModel& card) {
  return card.getFreeTrainings() > 0 || ItemsMapModel.getNum(CommonConstants::TrainItemId) > 0;
}

ICON_LABELS({"trainingCost/free", "free"}, {"trainingCost/vitamin", "(1 vitamin)"});

}  // namespace club::cardDetail
