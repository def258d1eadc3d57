#include "Cards.h"
#include "core/ItemList.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardMedals.h"
#include "game/card/CardModel.h"
#include "game/card/CardPartners.h"
#include "game/card/CardPasterModel.h"
#include "game/card/CardSources.h"
#include "game/card/SkillItemModel.h"
#include "game/card/SpecialEventFit.h"
#include "game/team/PlayerTeamsModel.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

using testing::ElementsAre;

TEST_F(Cards, MustBeUpgradedToReachHigherLevels) {
  const CardModel card = add("Acudim4", {.lvl = 10});
  const double atTen = card.getExp(), atEleven = tables()["CardLevel"]["11"]["cumCardExp"].num();
  EXPECT_FALSE(card.canLevelUp());
  EXPECT_EQ(card.getExpAtNextLevel(), atTen);
  EXPECT_EQ(card.getProgressWithExtraExp(99).level, 10);
  EXPECT_EQ(card.getProgressWithExtraExp(99).exp, atTen) << "a full level must accept no more experience";

  card.record.set("upgrade", 1);
  EXPECT_EQ(card.getExpAtNextLevel(), atEleven);
  EXPECT_EQ(card.getProgressWithExtraExp(atEleven - atTen - 1).level, 10);
  EXPECT_EQ(card.getProgressWithExtraExp(atEleven - atTen).level, 11);
  EXPECT_EQ(card.getProgressWithExtraExp(1e9).level, 20);

  std::vector<int> caps;
  for (int upgrade = 0; upgrade <= 4; ++upgrade) {
    card.record.set("upgrade", upgrade);
    caps.push_back(card.getLevelLimit());
  }
  EXPECT_THAT(caps, ElementsAre(10, 20, 30, 40, 40));
  EXPECT_FALSE(card.hasMaxLevelAndUpgrades());
  card.record.set("lvl", 40);
  EXPECT_TRUE(card.hasMaxLevelAndUpgrades());
}

TEST_F(Cards, ADamagedRecordCannotRaiseACardsLevelLimit) {
  const CardModel card = add("Acudim4", {.lvl = 10});
  for (const char* field : {"upgrade", "ascend"}) card.record.set(field, 1e300);
  EXPECT_EQ(card.getLevelLimit(), 40);
  EXPECT_GT(card.getMaxSkillLevel(card.getAscensions()), 0);
}

TEST_F(Cards, UpgradesUnlockTrainingAndRebirth) {
  const CardModel card = add("Acudim4", {.lvl = 30, .upgrade = 2});
  EXPECT_FALSE(card.isTrainOpen());
  card.record.set("upgrade", 3);
  EXPECT_TRUE(card.isTrainOpen());
  EXPECT_FALSE(card.isRebornOpen());
  card.record.set("upgrade", 4);
  EXPECT_TRUE(card.isRebornOpen());
  EXPECT_THAT((std::vector{upgradesNeededForAscension(1), upgradesNeededForAscension(2),
                           upgradesNeededForAscension(3), upgradesNeededForAscension(5)}),
              ElementsAre(4, 4, 5, 7));
  EXPECT_EQ(card.getMaxSkillLevel(2), 20 + 2 * 3);
  EXPECT_EQ(card.getMaxSkillLevelWithAllAscensions(), 20 + 2 * 3);
}

TEST_F(Cards, CanBeUpgradedOnlyWhenFullyEquipped) {
  const CardModel card = add("Acudim4");
  EXPECT_EQ(card.getEquipAbilityPlus("1"), tables().row("Grid", card.row["grid"][1])["upgrade0"]);
  EXPECT_FALSE(card.canUpgrade());
  for (const Value& slot : card.getEquips().items()) slot.set("isEquip", true);
  EXPECT_TRUE(card.canUpgrade());
  card.getEquips()[0].take("isEquip");
  EXPECT_TRUE(card.canUpgrade()) << "servers can leave out `isEquip`";
  card.getEquips()[0].set("isEquip", "0");
  EXPECT_FALSE(card.canUpgrade()) << "servers can send flags as text";
  card.record.set("upgrade", 4);
  EXPECT_FALSE(card.canUpgrade());
  EXPECT_EQ(card.getEquipAbilityPlus(1), tables().row("Grid", card.row["grid"][1])["upgrade3"]);
}

TEST_F(Cards, ACatalogueCardHasLevelOneAndCannotBeImproved) {
  const CardModel card = CardModel::fromCatalogue("Acudim4");
  EXPECT_EQ(card.getLevel(), 1);
  EXPECT_EQ(card.getExpAtNextLevel(), tables()["CardLevel"]["2"]["cumCardExp"].num());
  EXPECT_FALSE(card.canUpgrade() || card.isOperable() || card.isTrainOpen());
  EXPECT_EQ(card.getMaxSkillLevel(2), 1);
  EXPECT_EQ(skillsOf(card).size(), card.row["skill"].size());
  EXPECT_EQ(skillsOf(card)[0].getLevel(), 0);
  EXPECT_FALSE(CardModel::owned(99999).exists())
      << "a sold card must not exist, even if a line-up still names it";
}

TEST_F(Cards, ATrainingPreviewShowsHowEachAttributeWouldChange) {
  const Value tried = add("Acudim4").record.clone();
  tried.set("advanceTmp",
            {{"consumePotent", -20},
             {"advanceAttr", {{"pass", Value::list({"dec", 3})}, {"shoot", Value::list({"add", 2})}}}});
  const CardModel preview = CardModel::owned(tried);
  EXPECT_EQ(preview.getPendingUsedPotential(), -20);
  EXPECT_EQ(preview.getAbilityChange("pass"), -3);
  EXPECT_EQ(preview.getAbilityChange("shoot"), 2);
  EXPECT_EQ(preview.getAbilityChange("steal"), 0);
}

TEST_F(Cards, UpgradesUnlockSkillsWhileRebirthsRaiseSkillLevelLimits) {
  const CardModel card = add("Acudim4", {.lvl = 40, .upgrade = 4});
  const Value record = card.getSkills()[0];
  const auto atItsEnd = [&](int level) {
    record.set("lvl", level);
    const SkillItemModel skill = skillsOf(card)[0];
    return std::vector{skill.isAtCurrentMaxLevel(), skill.isAtMaxLevelWithAllUpgrades(card),
                       skill.isAtMaxLevelWithAllAscensions(card)};
  };
  EXPECT_THAT(atItsEnd(19), ElementsAre(false, false, false));
  EXPECT_THAT(atItsEnd(20), ElementsAre(true, true, false));
  card.record.set("ascend", 1);
  EXPECT_THAT(atItsEnd(20), ElementsAre(true, false, false)) << "a rebirth must raise the skill limit";
  EXPECT_THAT(atItsEnd(26), ElementsAre(true, true, true));

  std::vector<int> upgrades;
  for (const SkillItemModel& skill : skillsOf(card)) upgrades.push_back(skill.getRequiredUpgrades());
  upgrades.push_back(SkillItemModel::fromRecord(record, 99).getRequiredUpgrades());
  EXPECT_THAT(upgrades, ElementsAre(1, 2, 3, 4, 1));
}

TEST_F(Cards, ThreeCopiesAreEnoughForAllRebirths) {
  const PlayerCardsMapModel cards;
  const CardModel best = add("Acudim4", {.lvl = 5});
  add("Acudim4");
  EXPECT_EQ(cards.getPcidByCid("Acudim4"), best.getPcid());
  EXPECT_FALSE(cards.hasCopiesForAllAscensions("Acudim4"));
  const CardModel third = add("Acudim4");
  EXPECT_TRUE(cards.hasCopiesForAllAscensions("Acudim4"));
  cards.removeCardData(Value::list({third.getPcid()}));
  best.record.set("ascend", 1);
  EXPECT_TRUE(cards.hasCopiesForAllAscensions("Acudim4"));
  for (int copies = 0; copies < 9; ++copies) add("Corvaleta3");
  EXPECT_FALSE(cards.hasCopiesForAllAscensions("Corvaleta3")) << "this card can't have rebirths";
}

TEST_F(Cards, BadgesForTheSameSkillAddUp) {
  const CardModel card = add("Acudim4");
  card.record.set("medals", Value::list({{{"position", 1}, {"skill", {{"A01", 2}}}},
                                         {{"position", "2"}, {"skill", {{"A01", "3"}}}}}));
  EXPECT_EQ(getCombinedMedalEffects(card).skill["A01"], 5);
  EXPECT_EQ(getMedalAt(card, 2)["skill"]["A01"], "3");
  std::vector<int> places;
  for (const char* cid : {"Welgarth1", "Rocchessa2", "Corvaleta3", "Acudim4", "Almourado7"})
    places.push_back(getMedalSlotCount(CardModel::fromCatalogue(cid)));
  EXPECT_THAT(places, ElementsAre(0, 0, 1, 2, 5));

  PlayerInfoModel().setLevel(70);
  EXPECT_FALSE(isMedalOpen(card));
  card.record.set("upgrade", 4);
  card.record.set("lvl", 40);
  EXPECT_TRUE(isMedalOpen(card)) << "a fully grown card must accept badges";
  PlayerInfoModel().setLevel(69);
  EXPECT_FALSE(isMedalOpen(card));
}

TEST_F(Cards, AStickerIsUnavailableForACardThatAlreadyHasIt) {
  for (int ptid = 1; ptid <= 12; ++ptid) CardPastersMapModel.removeRecord(ptid);
  const CardModel card = add("Maravel5");  // sticker 1 is made for this card; 73 and 83 fit every card
  EXPECT_EQ(getPasterMainType(card), PasterMainType::General);
  EXPECT_FALSE(getAvailablePasterKinds(card).hasSpecificSticker ||
               getAvailablePasterKinds(card).hasUniversalSticker);
  CardPastersMapModel.resetData({{"ptid", 7}, {"ptcid", "83"}});
  EXPECT_FALSE(getAvailablePasterKinds(card).hasSpecificSticker);
  EXPECT_TRUE(getAvailablePasterKinds(card).hasUniversalSticker);
  CardPastersMapModel.resetData({{"ptid", 8}, {"ptcid", 1}});
  EXPECT_TRUE(getAvailablePasterKinds(card).hasSpecificSticker);

  const Value worn = Value::list({{{"ptid", 3}, {"ptcid", "1"}}, {{"ptid", 4}, {"ptcid", "73"}}});
  card.record.set("paster", worn);
  card.record.set("skills", Value::list({{{"sid", "Z02"},
                                          {"lvl", 3},
                                          {"plvl", 2},
                                          {"mlvl", 1},
                                          {"pType", 1},
                                          {"ptid", 3},
                                          {"skillValid", 1}},
                                         {{"sid", "Z02"}, {"pType", 2}, {"ptid", 5}, {"skillValid", 0}},
                                         {{"sid", "Z02"}, {"pType", 2}, {"ptid", 9}, {"skillValid", 1}}}));
  EXPECT_FALSE(getAvailablePasterKinds(card, worn).hasSpecificSticker)
      << "this sticker is already on the card";
  EXPECT_TRUE(hasSamePaster(CardPasterModel::fromRecord({{"ptid", 8}, {"ptcid", "1"}})))
      << "another such sticker is on a card";
  card.record.set("paster", Value::list());
  EXPECT_FALSE(hasSamePaster(CardPasterModel::fromRecord({{"ptid", 8}, {"ptcid", "1"}})))
      << "no card has such a sticker any more";
  card.record.set("paster", worn);
  CardPastersMapModel.resetData({{"ptid", 9}, {"ptcid", "83"}});
  EXPECT_FALSE(hasSamePaster(CardPasterModel::fromRecord({{"ptid", 7}, {"ptcid", "83"}})))
      << "stickers for everybody must never count";
  EXPECT_EQ(getPasterMainType(card), PasterMainType::Honor);
  const CardPasterModel weekly = getPasters(card)[1];
  EXPECT_EQ(weekly.getPasterSkillLvl() + weekly.getBonusLevels(), 6);
  EXPECT_EQ(getActivePasterId(card), "9");

  const std::vector<CardPasterModel> album = getPasters(CardModel::fromCatalogue("Maravel5"));
  ASSERT_FALSE(album.empty());
  for (const CardPasterModel& sticker : album) EXPECT_EQ(sticker.isOwned, sticker.getPasterId() == "1");
}

TEST_F(Cards, ACardCanQualifyForASpecialEventThroughItsCountryOrASkill) {
  const CardModel card = add("Acudim4");
  const auto fit = [&](const Value& match, const Value& position = {}) {
    tables()["SpecificMatchBase"].set("test", match);
    return specialEventFit(card, "test", position);
  };
  const Value mine = card.getSkills()[0]["sid"];
  const Value place = tables()["Letter2NumPos"][card.getPosition()[0]]["pos"][0];
  EXPECT_TRUE(fit({{"nation", Value::list({card.getNation()})}, {"attenuation", 20}}).nation);
  const Value bySkill = {
      {"player4Location", place.num()}, {"player4Skill", Value::list({"G03", mine})}, {"attenuation", 20}};
  EXPECT_TRUE(fit(bySkill).skill);
  EXPECT_EQ(fit(bySkill).discount, 0);
  EXPECT_EQ(fit(bySkill, "26").discount, 20) << "no skill is asked for at this position";
}

TEST_F(Cards, TheGameTablesDefineACardsPartnersAndSources) {
  EXPECT_THAT(CardModel::fromCatalogue("Neretvic2").getBriefPosition(), ElementsAre("M"));
  const std::vector<std::string> cardsWithThisPartner =
      getCardsWithBestPartner(CardModel::fromCatalogue("Ribalvio4"));
  EXPECT_THAT(cardsWithThisPartner, testing::Contains("Acudim4"));
  EXPECT_EQ(getChemistryMemberships(CardModel::fromCatalogue("Ribalvio5"))[0].cid, "Acudim4");
  EXPECT_THAT(getBestPartnersOfStarters(), testing::IsEmpty());
  PlayerTeamsModel().getTeam(2)["init"].set("2", add("Acudim4").getPcid());
  EXPECT_THAT(getBestPartnersOfStarters(), ElementsAre("Ribalvio4"));
  EXPECT_THAT(getChemistryPartnersOfStarters(), ElementsAre("Ribalvio5", "Sertanil4"));

  tables()["Letter"].set("test", {{"ID", "test"},
                                  {"card", Value::list({"Acudim4=2"})},
                                  {"finishCondition", {{"card", Value::list({"Acudim4"})}}},
                                  {"contents", {{"card", makeItemList("Ribalvio4")}}}});
  CardModel card = CardModel::fromCatalogue("Acudim4");
  EXPECT_EQ(getUsesInLetters(card)["test"]["rewardPlayer"], "Ribalvio4");

  const Value row = card.row;
  EXPECT_TRUE(canGetFromDraws(card));
  for (const char* reason : {"outOfPrintTime", "qualitySpecial"}) {
    card.row = Value::joinDisjointRecords(row, {{reason, 1}});
    EXPECT_FALSE(canGetFromDraws(card)) << reason;
  }
  card.row = row.clone();
  struct Case {
    const char* condition;
    int quality;
    bool scout, other;
  } cases[] = {{"none", 5, false, false}, {"condition", 4, false, true}, {"3", 4, true, true},
               {"3", 7, false, false},    {"12", 5, false, true},        {"3", 3, true, false}};
  for (const Case& each : cases) {
    card.row.set("transferCondition", each.condition);
    card.row.set("quality", each.quality);
    EXPECT_EQ(canGetFromScouts(card), each.scout) << each.condition << ' ' << each.quality;
    EXPECT_EQ(canGetOtherwise(card), each.other) << each.condition << ' ' << each.quality;
  }
}

}  // namespace
}  // namespace club
