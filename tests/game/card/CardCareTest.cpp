#include "Cards.h"
#include "core/Tables.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "rules/AccountConstants.h"

namespace club {
namespace {

using testing::ElementsAre;

// Two slots need the same equipment, which is made from two pieces.
struct CardCare : Cards {
  CardModel card = add("Acudim4", {.lvl = 11, .upgrade = 1});
  const Value eid = card.getEquips()[2]["eid"];
  CardCare() {
    for (const Value& slot : card.getEquips().items()) slot.set("isEquip", slot["slot"].num() < 2);
    card.getEquips()[3].set("eid", eid);
    tables().row("Equipment", eid).set("pieceNum", 2);
    own(0, 0);
    card.record.set("skillPoint", 0);
  }
  void own(int whole, int pieces) {
    EquipsMapModel.setNum(eid, whole);
    EquipPieceMapModel.setNum(eid, pieces);
  }
};

TEST_F(CardCare, EquippingACardUsesFinishedItemsBeforeFragments) {
  const auto plan = [this](int whole, int pieces) {
    own(whole, pieces);
    const EquipmentPlan made = getWearableEquipment(card);
    std::string slots;
    for (const Value& slot : made.owned) slots += slot.text();
    slots += '|';
    for (const Value& slot : made.pieces) slots += slot["slot"].text();
    return slots;
  };
  EXPECT_EQ(plan(2, 0), "23|");
  EXPECT_EQ(plan(1, 3), "2|3");
  EXPECT_EQ(plan(0, 3), "|2") << "three pieces are enough for only one item";
  EXPECT_EQ(plan(0, 1), "|");
  card.record.set("lvl", tables().row("Equipment", eid)["cardLvl"]);
  EXPECT_EQ(plan(2, 0), "23|") << "the card's level is just high enough";
  card.record.set("lvl", 1);
  EXPECT_EQ(plan(5, 0), "|") << "the card's level is too low";
  EXPECT_TRUE(hasEquipmentForSlot(card, 2));
  EXPECT_FALSE(canWearEquip(card, 2));
  EXPECT_FALSE(canWearMoreEquipment(card));
}

TEST_F(CardCare, OnlyStartersThatCanBeImprovedHaveRedDots) {
  for (int ptid = 1; ptid <= 12; ++ptid) CardPastersMapModel.removeRecord(ptid);
  card.record.set("lock", LockType::savedLineUpLocks[0].starter);
  EXPECT_FALSE(hasSign(card));
  own(1, 0);
  EXPECT_TRUE(hasSign(card)) << "must have a red dot for equipment";
  card.record.set("lock", LockType::savedLineUpLocks[0].bench);
  EXPECT_FALSE(hasSign(card)) << "must have no red dot on the bench";

  card.record.set("lock", LockType::savedLineUpLocks[0].starter);
  own(0, 0);
  card.record.set("skillPoint", 1);
  EXPECT_TRUE(hasSign(card)) << "must have a red dot for a skill";
  EXPECT_TRUE(canSkillLevelUp(card, 0));
  EXPECT_FALSE(canSkillLevelUp(card, 1)) << "this skill is still locked";
  card.record.set("skillPoint", 0);

  for (const Value& slot : card.getEquips().items()) slot.set("isEquip", true);
  EXPECT_TRUE(hasSign(card)) << "must have a red dot for an upgrade";
}

TEST_F(CardCare, OnlyThePlayersOwnCardsHaveRedDots) {
  own(1, 0);
  card.record.set("skillPoint", 1);
  const CardModel othersCard = CardModel::fromSquad({{{"7", card.record}}, {}, {}}, 7);
  CardModel album = CardModel::fromCatalogue("Acudim4");
  album.record = card.record;
  EXPECT_TRUE(hasSkillSign(card) && hasUpgradeSign(card) && canWearMoreEquipment(card));
  for (const CardModel& other : {othersCard, album}) {
    EXPECT_FALSE(hasSkillSign(other) || hasUpgradeSign(other) || canWearMoreEquipment(other));
    EXPECT_FALSE(hasEquipmentForSlot(other, 2));
  }
}

}  // namespace
}  // namespace club
