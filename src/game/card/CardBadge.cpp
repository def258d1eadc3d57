#include "game/card/CardBadge.h"

#include "core/Tables.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardLocks.h"

namespace club {

bool isCardUpgradeAvailable(const Value& pcid) {
  const CardModel card = CardModel::owned(pcid);
  if (!isInPlayingLock(card) && !isInPlayingRepLock(card)) return false;
  for (const Value& slot : card.getEquips().items())
    if (!slot["isEquip"].isTruthy() && isItemUpgradeAvailable(slot["eid"])) return true;
  return false;
}

bool isItemUpgradeAvailable(const Value& eid) {
  const double neededPieces = tables()["Equipment"][eid.text()]["pieceNum"].num();
  return EquipsMapModel.getNum(eid) > 0 ||
         (neededPieces > 1 && EquipPieceMapModel.getNum(eid) > neededPieces);
}

}  // namespace club
