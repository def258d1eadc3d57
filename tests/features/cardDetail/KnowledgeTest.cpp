// Pages, dialogs and panels with information about a card.
#include "features/cardDetail/CardScreen.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/card/CardPartners.h"
#include "game/card/SkillItemModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "rules/TableConstants.h"

namespace club::cardDetail {
namespace {

struct CardInfoTest : CardScreen {};

TEST_F(CardInfoTest, AChemistryBonusRequiresOwningAllCardsInItsGroup) {
  const CardModel card = has();
  const Value group = getChemistryGroups(card)[0], friends = group["cids"];
  openCard(card, 1);
  EXPECT_FALSE(c.isVisible("chemicalView/0/add"));
  tap("chemicalView/0/cards/c1");
  const std::string missing = "You don't have " + CardModel::fromCatalogue(friends[0]).getName();
  EXPECT_TRUE(c.hasText(missing)) << c.tree();
  tap("button2");
  CardModel first = card;
  for (const Value& cid : friends.items()) first = has({.upgrade = 4}, cid.text().c_str());
  openCard(card, 1);
  EXPECT_TRUE(c.isVisible("chemicalView/0/add"));
  EXPECT_EQ(c.text("chemicalView/0/add/addValue"), "Partners add " + std::to_string(12 * friends.size()));
  tap("chemicalView/0/cards/c" + std::to_string(friends.size()));
  tap("button2");
  EXPECT_EQ(scenes().curSceneInfo()->ctrl->arguments()[0][0], first.getPcid());
}

TEST_F(CardInfoTest, TheCardInfoDialogDoesNotOpenIfLoadingFails) {
  const CardModel card = has();
  openCard(card);
  server.once("letter/info", {.val = "No letters today.", .code = 7});
  tap("btnInstruction");
  tap("button2");  // closes the error message
  EXPECT_FALSE(c.has("checkGroup"));
  tap("btnInstruction");
  tap("checkGroup/source");
  EXPECT_EQ(c.text("owned"), "Owned") << c.tree();
}

TEST_F(CardInfoTest, APartnerSkillShowsWhichFootballerIsMissing) {
  const Value team = PlayerTeamsModel().getCurrentTeam();
  std::string whosePartnerPlays;
  for (const auto& [id, row] : tables()["Card"].entries())
    for (const Value& sid : row["skill"].items())
      if (const Value skill = tables()["Skills"][sid];
          skill["type"] == SkillType::PARTNER &&
          isCardIDInTeam(team, PlayerCardsMapModel().data, skill["cardID2"]))
        whosePartnerPlays = id.text();
  const CardModel card = has({}, whosePartnerPlays.c_str());
  const size_t last = card.getSkills().size();
  card.getSkills()[last - 1].set("isOpen", true);
  openCard(card);
  tap("skillsMap/s" + std::to_string(last));
  EXPECT_EQ(c.text("stateArea/state"), "His partner is in the team, but this player isn't.") << c.tree();
}

TEST_F(CardInfoTest, MatchingSkillsStandOnSeparateLinesWithoutCommas) {
  const CardModel card = has({.upgrade = 5}, "Sanvitelli5");
  openCard(card);
  tap("skillsMap/s1");
  EXPECT_EQ(c.text("listArea/list"), "Crossing\nComposed Finish");
}

TEST_F(CardInfoTest, TheHelpButtonExplainsChemistry) {
  openCard(has(), 1);
  tap("btnQuestion");
  EXPECT_THAT(c.text("content"), testing::StartsWith("Players improve when their partners"));
}

// In a panel, the pentagon's colour shows how far the card has been developed.
TEST_F(CardInfoTest, TheAttributeChartsColourShowsProgressOutsideTheCardScreen) {
  const auto color = [&] { return static_cast<Graphic&>(*c.find("abilities/inner")).color; };
  const CardModel weak = has(), strong = has({.lvl = 40, .upgrade = 3});
  openCard(weak);
  const Color green = color();
  openCard(strong);
  EXPECT_EQ(color(), green);
  open(InfoPanel, weak.getPcid());
  const Color first = color();
  open(InfoPanel, strong.getPcid());
  EXPECT_NE(color(), first);
}

TEST_F(CardInfoTest, UpgradesRequireAllEquipmentAndRebirthsRequireEnoughUpgrades) {
  const CardModel young = has({.lvl = 10});
  open(UpgradePanel, young.getPcid());
  tap("btnUpgrade");
  EXPECT_EQ(requestCount("card/upgrade"), 0) << "half of his equipment is missing";
  for (const auto& [upgrades, isReady] : {std::pair{4, false}, {5, true}}) {
    open(AscendPanel, has({.lvl = 40, .upgrade = upgrades, .ascend = 2}, "Sanvitelli5").getPcid());
    EXPECT_EQ(c.isVisible("btnReborn"), isReady) << upgrades;
    EXPECT_EQ(c.isVisible("chooseArea/condition"), !isReady) << c.tree();
  }
}

// Panels show the card's pages on other screens.
TEST_F(CardInfoTest, CardsCanAlsoBeTrainedAndUpgradedOutsideTheCardScreen) {
  const CardModel card = has({.lvl = 40, .upgrade = 3});
  giveEquipment(card);
  for (const auto& panel : {SkillPanel, AscendPanel, InfoPanel}) {
    open(panel, card.getPcid());
    EXPECT_EQ(scenes().curSceneInfo()->path, panel.path);
  }
  open(TrainPanel, card.getPcid());
  tap("btnBreak");
  tap("btnSave");
  EXPECT_EQ(card.getUsedPotential(), 3);
  open(UpgradePanel, card.getPcid());
  for (int i = 0; i < 4; ++i) {
    if (card.getEquips()[i]["isEquip"].isTruthy()) continue;
    tap("layout4/" + std::to_string(i));
    tap("btnUse");
  }
  tap("btnUpgrade");
  c.seconds(4);
  EXPECT_EQ(card.getUpgrade(), 4);
  EXPECT_EQ(c.text("newLevelLimit"), "40") << c.tree();
}

// His card may have the same id as one of the player's cards.
TEST_F(CardInfoTest, AnotherManagersCardCannotBeTrained) {
  const CardModel card = has({.lvl = 40, .upgrade = 3});
  const Squad another{.cards = {{card.getPcid().text(), card.record.clone()}}, .team = {}, .partners = {}};
  open(TrainPanel, card.getPcid(), another);
  tap("btnBreak");
  EXPECT_EQ(requestCount("card/advance"), 0) << c.tree();
}

TEST_F(CardInfoTest, AfterARebirthTheNewAttributesAndSkillLimitAreShown) {
  const CardModel card = has({.lvl = 40, .upgrade = 4});
  has();
  open(AscendPanel, card.getPcid());
  EXPECT_FALSE(c.isVisible("chooseArea/material"));
  tap("btnAdd");
  tap("scroll/0/btnArea");
  tap("btnConfirm");
  EXPECT_TRUE(c.isVisible("chooseArea/material"));
  const double before = std::stod(c.text("skillBefore").substr(3));
  tap("btnReborn");
  tap("button2");
  EXPECT_EQ(card.getAscensions(), 1);
  EXPECT_EQ(c.text("skillLine"), "Skill level limit: +3") << c.tree();
  EXPECT_EQ(std::stod(c.text("a1/after")), std::stod(c.text("a1/before")) + card.getAscendAttribute());
  tap("btnConfirm");
  EXPECT_EQ(std::stod(c.text("skillBefore").substr(3)), before + 3);
  EXPECT_FALSE(c.isVisible("chooseArea/material")) << "the copy has gone";
}

TEST_F(CardInfoTest, APartnersPictureIsDarkenedOnlyIfHisCardIsNotOwned) {
  const CardModel card = has({.upgrade = 5}, "Sanvitelli5");
  const std::vector<SkillItemModel> skills = skillsOf(card);
  const auto skill = std::ranges::find_if(skills, &SkillItemModel::isPartnerSkill);
  ASSERT_NE(skill, skills.end());
  const std::string cell = "skillsMap/s" + std::to_string(skill->slot);
  openCard(card);
  tap(cell);
  EXPECT_TRUE(c.isVisible("partner/mask"));
  tap("btnClose");
  has({}, skill->row["cardID2"].text().c_str());
  tap(cell);
  EXPECT_FALSE(c.isVisible("partner/mask"));
}

TEST_F(CardInfoTest, CardsUnavailableToScoutsShowNoScoutLevel) {
  std::string cid;
  for (const auto& [id, row] : tables()["Card"].entries())
    if (row["valid"].num() == 1 && row["transferCondition"] == "condition") cid = id.text();
  open(CardDetail, Value::list({cid}));
  tap("btnInstruction");
  tap("checkGroup/source");
  EXPECT_TRUE(c.isVisible("byElse"));
  EXPECT_FALSE(c.isVisible("scoutLevel")) << c.text("scoutLevel");
}

}  // namespace
}  // namespace club::cardDetail
