// A card's whole career, played on its screen against the trial club's server.
#include "features/cardDetail/CardScreen.h"
#include "game/card/CardStrength.h"

namespace club::cardDetail {
namespace {

struct CareerTest : CardScreen {};

TEST_F(CareerTest, ACardKeepsItsImprovementsWhenThePlayerLogsInAgain) {
  has();  // a second copy, for the rebirth
  const CardModel card = has();
  give(ItemsMapModel, 1004, 20);
  openCard(card);
  const double power = getPower(card);

  constexpr const char* opened[] = {"", "", "", "Player Training unlocked", "Player Rebirth unlocked"};
  for (int upgrade = 1; upgrade <= 4; ++upgrade) {
    tap("btnLevelUp");
    for (int fed = 0; fed < 10 && card.canLevelUp(); ++fed) tap("level4");
    tap("clickButton");
    EXPECT_EQ(card.getLevel(), 10 * upgrade);
    giveEquipment(card);
    tap("btnOnekey");
    tap("btnAdvance");
    EXPECT_EQ(c.text("newLevelLimit"), std::to_string(std::min(10 * (upgrade + 1), 40))) << c.tree();
    EXPECT_EQ(c.isVisible("functionOpen") ? c.text("functionOpen") : "", opened[upgrade]);
    tap("btnConfirm");
    EXPECT_EQ(card.getUpgrade(), upgrade);
  }

  tap("menu/train");
  tap("btnTrain");
  EXPECT_EQ(card.getUsedPotential(), 0) << "the result isn't saved yet";
  tap("btnSave");
  EXPECT_EQ(card.getUsedPotential(), 3);

  tap("menu/base");
  tap("skillsMap/s1");
  tap("btnLevelUp");
  tap("btnClose");
  EXPECT_EQ(card.getSkills()[0]["lvl"], 2);

  tap("menu/ascend");
  tap("btnPlus");
  tap("scroll/0/btnArea");
  tap("btnConfirm");
  tap("btnAscend");
  tap("button2");
  EXPECT_EQ(card.getAscensions(), 1);
  EXPECT_EQ(PlayerCardsMapModel().getSameCardNum(cid), 1);

  EXPECT_GT(getPower(card), power);
  const Value grown = card.record.clone(), items = ItemsMapModel.getMap().clone(),
              equips = EquipsMapModel.getMap().clone(), pieces = EquipPieceMapModel.getMap().clone();
  const double strength = getPower(card);
  logInAgain();
  const CardModel again = CardModel::owned(card.getPcid());
  EXPECT_EQ(again.record, grown);
  EXPECT_EQ(getPower(again), strength);
  EXPECT_EQ(ItemsMapModel.getMap(), items);
  EXPECT_EQ(EquipsMapModel.getMap(), equips);
  EXPECT_EQ(EquipPieceMapModel.getMap(), pieces);
}

}  // namespace
}  // namespace club::cardDetail
