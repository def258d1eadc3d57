#include "game/goods/RewardUpdateCacheModel.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "libs/Debug.h"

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
