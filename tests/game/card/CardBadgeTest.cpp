#include "Cards.h"
#include "core/Tables.h"
#include "game/account/Stock.h"
#include "game/card/CardBadge.h"
#include "rules/AccountConstants.h"

namespace club {
namespace {

using EquipmentCheck = Cards;

TEST_F(EquipmentCheck, FindsFootballersInTheTeamWhoCanWearNewEquipment) {
  const CardModel card = has("Acudim4", {.lvl = 11, .upgrade = 1});
  const Value slot = card.getEquips()[0], eid = slot["eid"];
  for (const Value& each : card.getEquips().items()) each.set("isEquip", true);
  slot.set("isEquip", false);
  card.record.set("lock", LockType::savedLineUpLocks[0].bench);
  const auto isMarked = [&](int whole, int pieces, int needed) {
    tables().row("Equipment", eid).set("pieceNum", needed);
    EquipsMapModel.setNum(eid, whole);
    EquipPieceMapModel.setNum(eid, pieces);
    return isCardUpgradeAvailable(card.getPcid());
  };
  EXPECT_FALSE(isMarked(0, 5, 5));
  EXPECT_TRUE(isMarked(0, 6, 5));
  EXPECT_FALSE(isMarked(0, 6, 1)) << "this equipment isn't made of pieces";
  EXPECT_TRUE(isMarked(1, 0, 1));
  card.record.set("lock", 0);
  EXPECT_FALSE(isMarked(1, 0, 1)) << "footballers outside the team must not be found";
}

}  // namespace
}  // namespace club
