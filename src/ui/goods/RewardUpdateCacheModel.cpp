#include "ui/goods/RewardUpdateCacheModel.h"

#include "libs/Debug.h"
#include "ui/account/PlayerCardsMapModel.h"
#include "ui/account/PlayerGenericModel.h"
#include "ui/account/PlayerInfoModel.h"
#include "ui/account/Stock.h"

namespace club {

// Who listens to an early event finds the rest not yet given, so the order is fixed.
void grant(const Value& contents) {
  if (!contents.isRecord()) return echoError("a reward without contents");
  PlayerInfoModel().updateFromReward(contents);
  PlayerCardsMapModel().updateFromReward(contents);
  ItemsMapModel.updateFromReward(contents);
  EquipsMapModel.updateFromReward(contents);
  EquipPieceMapModel.updateFromReward(contents);
  PlayerGenericModel().updateFromReward(contents);
  PlayerPiecesMapModel.updateFromReward(contents);
  CardPastersMapModel.updateFromReward(contents);
  PasterPiecesMapModel.updateFromReward(contents);
  RedPacketMapModel.updateFromReward(contents);
  PlayerMedalsMapModel.updateFromReward(contents);
}

}  // namespace club
