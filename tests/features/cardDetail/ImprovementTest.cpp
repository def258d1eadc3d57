// The ways to improve a card, and the messages if one isn't possible.
#include <map>

#include "core/Lang.h"
#include "features/cardDetail/CardScreen.h"
#include "features/cardDetail/SkillText.h"
#include "features/cardDetail/panels/Panels.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Asked.h"

namespace club::cardDetail {
namespace {

struct ImprovementTest : CardScreen {
  std::string toast() {
    const std::string said = c.toast();
    c.seconds(5);  // until it has closed
    return said;
  }
};

// ---- Levels ----

TEST_F(ImprovementTest, HoldingDownAnItemUsesItRepeatedly) {
  club.take("item", 1001, 20);
  logInAgain();  // with five left
  const CardModel card = has();
  openCard(card);
  tap("btnLevelUp");
  c.hold("level1", 0.9);
  waitUntilIdle();
  EXPECT_EQ(lastRequest("card/addExp")["num"], 1) << "a tap must use one item";
  c.hold("level1", 2.5);
  waitUntilIdle();
  EXPECT_EQ(lastRequest("card/addExp")["num"], 4);
  EXPECT_EQ(toast(), "You have none of these EXP Cards left.");
  EXPECT_EQ(c.text("level1/count"), "x0");
  EXPECT_EQ(card.getExp(), 5 * 60);
  EXPECT_EQ(kept(card)["exp"], 5 * 60);
}

TEST_F(ImprovementTest, ACardGainsNoExperienceAtItsLevelLimit) {
  const CardModel card = has({.lvl = 9});
  openCard(card);
  tap("btnLevelUp");
  EXPECT_EQ(c.text("neededExp"), "To next level: 172, to level limit: 172");
  EXPECT_FALSE(c.isVisible("level1/lostExp"));
  EXPECT_EQ(c.text("level3/lostExp"), "1328");
  EXPECT_FALSE(c.isVisible("level4/lostExp")) << "the player has none of these items";
  tap("level3");
  EXPECT_EQ(card.getLevel(), 10);
  EXPECT_EQ(c.text("neededExp"), "Advance the player to raise his level further.");
  const Value exp = card.getExp();
  tap("level3");
  EXPECT_EQ(toast(), "Advance the player to raise his level further.");
  EXPECT_EQ(card.getExp(), exp);
  EXPECT_EQ(requestCount("card/addExp"), 1);

  openCard(has({.lvl = 40, .upgrade = 4}));
  tap("btnLevelUp");
  tap("level1");
  EXPECT_EQ(toast(), trans("tip_exp3")) << "this is the highest level of all";
}

TEST_F(ImprovementTest, AnItemIsUsedOnlyOnceDespiteALostReply) {
  const CardModel card = has();
  openCard(card);
  tap("btnLevelUp");
  server.once("card/addExp", {.fault = ConnectionFault::ReplyLost});
  tap("level2");
  tap("button1");  // sends the request again
  EXPECT_EQ(card.getExp(), 300);
  EXPECT_EQ(ItemsMapModel.getNum(1002), 9);
  EXPECT_EQ(kept(card)["exp"], 300);
}

TEST_F(ImprovementTest, PressingBackWhileHoldingDownAnItemCancelsItsUse) {
  openCard(has());
  tap("btnLevelUp");
  pointer().press(*c.find("level3"));
  c.seconds(3);  // until the card would reach its level limit
  EXPECT_NE(c.toast(), "");
  EXPECT_EQ(c.text("neededExp"), trans("tip_exp2"));
  c.back();
  c.seconds(5);
  EXPECT_EQ(c.toast(), "") << "the message keeps appearing";
  pointer().release();
  waitUntilIdle();
  EXPECT_EQ(requestCount("card/addExp"), 0);
}

TEST_F(ImprovementTest, TheItemCountIsRestoredIfTheServerRefusesTheRequest) {
  openCard(has());
  tap("btnLevelUp");
  const std::string owned = c.text("level1/count");
  server.once("card/addExp", {.val = "Not now.", .code = 7});
  c.hold("level1", 2);
  waitUntilIdle();
  EXPECT_GT(lastRequest("card/addExp")["num"].num(), 1);
  tap("button2");  // closes the error message
  EXPECT_EQ(c.text("level1/count"), owned);
}

// ---- Equipment ----

TEST_F(ImprovementTest, EquipmentCanBeMadeFromFragmentsAndPutOnInOneStep) {
  const CardModel card = has({.lvl = 10});
  const Value slot = card.getEquips()[3], eid = slot["eid"];
  give(EquipPieceMapModel, eid, tables()["Equipment"][eid.text()]["pieceNum"].toint());
  const double pieces = EquipPieceMapModel.getNum(eid);
  openCard(card);
  tap("equipsMap/s4");
  tap("btnEquip");
  EXPECT_TRUE(card.getEquips()[3]["isEquip"].isTruthy()) << c.tree();
  EXPECT_EQ(EquipPieceMapModel.getNum(eid), pieces - tables()["Equipment"][eid.text()]["pieceNum"].num());
  EXPECT_FALSE(c.has("btnEquip"));
}

TEST_F(ImprovementTest, TheUseButtonIsEnabledAsSoonAsTheEquipmentIsOwned) {
  const CardModel card = has({.lvl = 20, .upgrade = 2});
  Value slot;
  for (const Value& each : card.getEquips().items())
    if (!each["isEquip"].isTruthy()) slot = each;
  EquipsMapModel.setNum(slot["eid"], 0);
  open(EquipmentItem, card.getPcid(), slot["slot"].toint(), Value());
  const auto canUse = [&] {
    return std::dynamic_pointer_cast<VmButton>(c.find("btnUse"))->accepts(View::Click);
  };
  EXPECT_FALSE(canUse()) << c.tree();
  give(EquipsMapModel, slot["eid"], 1);
  EXPECT_TRUE(canUse()) << c.tree();
}

TEST_F(ImprovementTest, CombiningEquipmentRequiresAllItsFragments) {
  const CardModel card = has({.lvl = 20, .upgrade = 2});
  size_t index = 0;
  const auto needed = [&] {
    return tables()["Equipment"][card.getEquips()[index]["eid"].text()]["pieceNum"];
  };
  while (needed() == 1) ++index;
  const Value eid = card.getEquips()[index]["eid"];
  const auto make = [&] {
    openCard(card);
    tap("equipsMap/s" + std::to_string(index + 1));
    tap("btnComposite");
  };
  const double owned = EquipsMapModel.getNum(eid);
  give(EquipPieceMapModel, eid, needed().toint() - 1);
  make();
  EXPECT_EQ(requestCount("equip/incorporate"), 0) << c.tree();
  dialogs().closeScreenDialogs();
  give(EquipPieceMapModel, eid, 1);
  make();
  EXPECT_EQ(EquipsMapModel.getNum(eid), owned + 1);
  EXPECT_EQ(EquipPieceMapModel.getNum(eid), 0);
}

TEST_F(ImprovementTest, WearingEquipmentRequiresAMinimumLevel) {
  const CardModel card = has({.lvl = 5, .upgrade = 1});
  const Value eid = card.getEquips()[3]["eid"];
  give(EquipsMapModel, eid, 1);
  const double owned = EquipsMapModel.getNum(eid);
  openCard(card);
  tap("btnOnekey");
  EXPECT_EQ(toast(), "You have nothing this player can equip right now.");
  tap("equipsMap/s4");
  tap("btnEquip");
  EXPECT_EQ(toast(), "This player's level is too low for this equipment.");
  tap("btnClose");
  tap("equipsMap/s3");
  tap("btnEquip");
  EXPECT_EQ(toast(), "You don't own this equipment.");
  EXPECT_EQ(requestCount("card/upgradeEquips"), 0);
  EXPECT_EQ(EquipsMapModel.getNum(eid), owned);
}

TEST_F(ImprovementTest, TappingEquipAllOnAFullyEquippedCardSuggestsAnUpgrade) {
  const CardModel card = has({.lvl = 10});
  giveEquipment(card);
  openCard(card);
  tap("btnOnekey");
  toast();
  tap("btnOnekey");
  EXPECT_EQ(toast(), trans("one_key_equip_tip2"));
}

TEST_F(ImprovementTest, UpgradingACardRequiresAllItsEquipment) {
  openCard(has({.lvl = 10}));
  tap("btnAdvance");
  EXPECT_TRUE(c.isVisible("equipHoles"));
  EXPECT_EQ(requestCount("card/upgrade"), 0);
}

TEST_F(ImprovementTest, AnUpgradeIsAppliedEvenIfTheScreenHasClosed) {
  const CardModel card = has({.lvl = 10});
  giveEquipment(card);
  openCard(card);
  tap("btnOnekey");
  c.tap("btnAdvance");
  scenes().change(Home.path);
  c.seconds(5);
  EXPECT_EQ(card.getUpgrade(), 1);
}

// ---- Training ----

TEST_F(ImprovementTest, ATrainingResultCanBeDiscarded) {
  const CardModel card = has({.lvl = 40, .upgrade = 3});
  const Value before = card.record.clone();
  openCard(card, 2);
  tap("btnTrain");
  EXPECT_EQ(c.text("potentChangeValue"), "-3");
  EXPECT_EQ(c.text("bars/p1/changeValue"), "<color=#c5fbb8>+3</color>");
  tap("btnCancel");
  EXPECT_TRUE(c.isVisible("btnTrain"));
  EXPECT_EQ(card.record, before);
  EXPECT_EQ(ItemsMapModel.getNum(1), 39);
  logInAgain();  // the server still remembers it
  openCard(CardModel::owned(card.getPcid()), 2);
  EXPECT_EQ(c.text("bars/p1/changeValue"), "");
}

TEST_F(ImprovementTest, AnUnsavedTrainingResultSurvivesSwitchingPages) {
  const CardModel card = has({.lvl = 40, .upgrade = 3});
  openCard(card, 2);
  tap("btnTrain");
  tap("menu/base");
  tap("menu/train");
  EXPECT_EQ(c.text("bars/p1/changeValue"), "<color=#c5fbb8>+3</color>");
  server.once("card/advanceConfirm", {.val = "busy", .code = 9});
  tap("btnSave");
  tap("button2");  // closes the error message
  tap("menu/base");
  tap("menu/train");
  EXPECT_TRUE(c.isVisible("btnSave")) << "the player must be able to try again";
  tap("btnSave");
  EXPECT_EQ(c.text("bars/p1/trainValue"), "3");
  EXPECT_FALSE(c.isVisible("btnSave")) << c.tree();
  c.errors();
}

// The buttons that save or discard the result appear where the training was started.
TEST_F(ImprovementTest, DoubleTappingTheTrainButtonDoesNotDiscardTheResult) {
  openCard(has({.lvl = 40, .upgrade = 3}), 2);
  c.tapNow("btnTrain");
  c.seconds(0.1);
  c.tapNow("btnCancel");
  EXPECT_TRUE(c.isVisible("btnSave"));
  tap("btnCancel");
  EXPECT_FALSE(c.isVisible("btnSave"));
}

TEST_F(ImprovementTest, TrainingRequiresVitamins) {
  club.take("item", 1, 39);
  logInAgain();
  openCard(has({.lvl = 40, .upgrade = 3}), 2);
  tap("btnTrain");  // the last one
  tap("btnCancel");
  tap("btnTrain");
  EXPECT_EQ(toast(), "You have no Vitamins left.");
  EXPECT_EQ(requestCount("card/advance"), 1);
}

TEST_F(ImprovementTest, AFreeTrainingSessionUsesNoVitamins) {
  club.take("item", 1, 40);
  const Value pcid = has({.lvl = 40, .upgrade = 3}).getPcid();
  club.requireCard(pcid).set("freeAdvance", 1);
  logInAgain();
  openCard(CardModel::owned(pcid), 2);
  EXPECT_TRUE(c.isVisible("trainingCost/free") && !c.isVisible("trainingCost/vitamin"));
  tap("btnTrain");
  tap("btnCancel");
  EXPECT_TRUE(c.isVisible("trainingCost/vitamin"));
  tap("btnTrain");
  EXPECT_EQ(toast(), "You have no Vitamins left.");
  EXPECT_EQ(requestCount("card/advance"), 1);
}

TEST_F(ImprovementTest, SmartTrainingImprovesOnlyTheSelectedAttributes) {
  const CardModel card = has({.lvl = 40, .upgrade = 3});
  openCard(card, 2);
  tap("trainIntellect");
  tap("btnTrain");
  EXPECT_EQ(toast(), "Select at least one attribute.");
  tap("attribute2");
  for (int i = 0; i < 4; ++i) tap("btnPlus");
  tap("btnTrain");
  EXPECT_EQ(card.getAdvancePotential("dribble"), 4);
  EXPECT_EQ(card.getAdvancePotential("shoot"), 0);
  EXPECT_EQ(ItemsMapModel.getNum(1), 35);
  EXPECT_EQ(c.text("saveNum"), "Improvements: 1");
  EXPECT_EQ(c.text("s2/value"), "0<color=#9CDC14>(+4)</color>");
}

TEST_F(ImprovementTest, SmartTrainingCannotUseMoreVitaminsThanThePlayerHas) {
  club.take("item", 1, 39);
  logInAgain();
  openCard(has({.lvl = 40, .upgrade = 3}), 2);
  tap("trainIntellect");
  tap("attribute2");
  tap("btnPlus");
  EXPECT_EQ(c.text("useNum"), "1") << "only one vitamin is left";
  tap("btnTrain");
  EXPECT_EQ(lastRequest("card/smartAdvance")["num"], 1);
  EXPECT_EQ(ItemsMapModel.getNum(1), 0);
  tap("btnConfirm");
  tap("trainIntellect");
  tap("attribute2");
  tap("btnTrain");
  EXPECT_EQ(toast(), "You have no Vitamins left.");
  EXPECT_EQ(requestCount("card/smartAdvance"), 1);
}

TEST_F(ImprovementTest, TrainingStopsWhenThePotentialIsUsedUp) {
  const Value pcid = has({.lvl = 40, .upgrade = 3}).getPcid();
  kept(CardModel::owned(pcid)).set("consumePotent", CardModel::owned(pcid).getStaticPotential() - 4);
  logInAgain();
  openCard(CardModel::owned(pcid), 2);
  tap("trainIntellect");
  tap("attribute2");
  for (int i = 0; i < 9; ++i) tap("btnPlus");
  tap("btnTrain");
  EXPECT_EQ(c.text("trainNum"), "Sessions: 5");
  EXPECT_EQ(ItemsMapModel.getNum(1), 35) << "the other vitamins are still there";
  EXPECT_EQ(ask(server, "card/advance", {{"pcid", pcid}}).refusal, "This player has no potential left.");
  server.on("card/smartAdvance", {.val = {{"couter", 2}}});
  tap("btnConfirm");
  tap("trainIntellect");
  tap("attribute2");
  tap("btnTrain");
  EXPECT_EQ(c.text("trainNum"), "Sessions: 1") << "this server leaves out the cost";
}

// ---- Skills ----

TEST_F(ImprovementTest, ASkillUpgradeCostsATicketOrDiamonds) {
  club.info.set("vip", {{"lvl", 3}, {"d", 0}});
  club.take("item", 10, 7);
  logInAgain();
  const CardModel card = has({.lvl = 20, .upgrade = 2});
  const double diamonds = PlayerInfoModel().getDiamond();
  openCard(card);
  tap("skillsMap/s1");
  tap("itemArea");
  EXPECT_EQ(ItemsMapModel.getNum(10), 0);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds);
  tap("diamondArea");
  tap("button2");
  EXPECT_EQ(card.getSkills()[0]["lvl"], 3) << c.tree();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds - 50);
  EXPECT_EQ(club.info["d"], diamonds - 50);
}

TEST_F(ImprovementTest, UpgradingSkillsWithDiamondsRequiresVip3AndEnoughDiamonds) {
  club.take("item", 10, 8);
  for (const auto& [vip, had] : {std::pair{3, 49}, {2, 50}}) {
    club.info.set("vip", {{"lvl", vip}, {"d", 0}});
    club.info.set("d", had);
    logInAgain();
    openCard(has({.lvl = 20, .upgrade = 2}));
    tap("skillsMap/s1");
    tap("diamondArea");
    tap("button2");
    EXPECT_EQ(requestCount("card/skillLvlUp"), 0) << c.tree();
    EXPECT_EQ(diamonds(), had);
    if (vip < 3) EXPECT_TRUE(c.has("vipPages")) << "which shows how to reach the level";
    dialogs().closeScreenDialogs();
  }
}

TEST_F(ImprovementTest, ASkillUpgradeIsIgnoredIfTheReplyNamesTheWrongCurrency) {
  const CardModel card = has({.lvl = 20, .upgrade = 2});
  const double diamonds = PlayerInfoModel().getDiamond(), tickets = ItemsMapModel.getNum(10);
  const Value skills = card.getSkills().clone();
  openCard(card);
  tap("skillsMap/s1");
  const Value other = {{"cost", {{"type", "d"}, {"curr_num", 3}}}, {"skills", Value::list()}};
  server.once("card/skillLvlUp", {.val = other});
  tap("itemArea");
  EXPECT_EQ(requestCount("card/skillLvlUp"), 1);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds);
  EXPECT_EQ(ItemsMapModel.getNum(10), tickets);
  EXPECT_EQ(card.getSkills(), skills);
}

TEST_F(ImprovementTest, ASkillAtItsLimitShowsHowToRaiseTheLimit) {
  struct {
    CardLevels grown;
    const char *tip, *toast;  // no toast: there is no button either
  } const cases[] = {{{.lvl = 20, .upgrade = 1, .skillLv = 5},
                      "Advance the player to raise the limit",
                      "Advance the player to raise this skill's limit."},
                     {{.lvl = 40, .upgrade = 4, .skillLv = 20},
                      "Raise the limit with another rebirth",
                      "This skill can't go any higher until the player's next rebirth."},
                     {{.lvl = 40, .upgrade = 4, .ascend = 2, .skillLv = 26}, "Highest level", ""}};
  for (const auto& [grown, tip, told] : cases) {
    openCard(has(grown));
    tap("skillsMap/s1");
    EXPECT_EQ(c.text("level2/tip"), tip);
    EXPECT_EQ(c.isVisible("btnLevelUp/itemArea"), *told != '\0') << tip;
    if (!*told) continue;
    tap("itemArea");
    EXPECT_EQ(toast(), told);
    tap("btnClose");
  }
  EXPECT_EQ(requestCount("card/skillLvlUp"), 0);
}

TEST(SkillText, ReplacesPlaceholdersButNotTheSameLettersInsideWords) {
  const Value lines = Value::list({"Next exit: +x% for every tackle", "All stats +y%"});
  EXPECT_EQ(textWithAmounts(lines, Value::list({55, 7})), "Next exit: +55% for every tackle\nAll stats +7%");
}

// ---- Rebirths ----

TEST_F(ImprovementTest, ARebirthUsesUpOnlyTheSelectedCopy) {
  const CardModel card = has({.lvl = 40, .upgrade = 4, .ascend = 1}), early = has(),
                  locked = has({.lvl = 40, .upgrade = 4}), good = has({.lvl = 40, .upgrade = 4});
  kept(locked).set("lock", 1);
  locked.record.set("lock", 1);
  openCard(card, 3);
  tap("btnPlus");
  EXPECT_EQ(c.text("scroll/0/txtTips"), "");
  tap("scroll/2/btnArea");
  tap("scroll/1/btnArea");
  tap("button1");
  EXPECT_FALSE(c.isVisible("checkMark"));
  tap("scroll/0/btnArea");
  tap("btnConfirm");
  EXPECT_TRUE(c.isVisible("playerCardParent"));
  tap("btnPlus");
  EXPECT_TRUE(c.isVisible("scroll/0/checkMark")) << "the chosen copy is ticked";
  tap("btnConfirm");
  tap("btnAscend");
  EXPECT_THAT(c.text("content"), testing::HasSubstr("uses up your other"));
  tap("button1");
  EXPECT_EQ(card.getAscensions(), 1) << "the player has cancelled";
  tap("btnAscend");
  server.once("card/ascend", {.fault = ConnectionFault::ReplyLost});
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(card.getAscensions(), 2);
  EXPECT_FALSE(CardModel::owned(good.getPcid()).exists());
  EXPECT_TRUE(CardModel::owned(early.getPcid()).exists());
}

TEST_F(ImprovementTest, CopiesShowWhyTheyCannotBeUsedForARebirth) {
  const CardModel card = has({.lvl = 40, .upgrade = 4, .ascend = 1});
  has({.lvl = 40, .upgrade = 4});
  has({.lvl = 40, .upgrade = 4, .ascend = 2});
  has();
  has({.lvl = 40, .upgrade = 4}).record.set("lock", 1);
  openCard(card, 3);
  tap("btnPlus");
  EXPECT_TRUE(c.isVisible("selectTip"));
  std::map<std::string, std::string> marks;  // by the text on the copy
  for (int index = 0; index < 4; ++index) {
    const std::string copy = "scroll/" + std::to_string(index);
    marks[c.text(copy + "/txtTips")] = std::string(c.isVisible(copy + "/mask") ? "dark" : "") +
                                       (c.isVisible(copy + "/lockState") ? ", a lock" : "");
  }
  EXPECT_THAT(marks,
              testing::UnorderedElementsAre(testing::Pair("", ""), testing::Pair("Locked", "dark, a lock"),
                                            testing::Pair("Not advanced enough", "dark"),
                                            testing::Pair("Reborn too many times", "dark")));
  tap("scroll/0/btnArea");
  EXPECT_FALSE(c.isVisible("selectTip"));
}

TEST_F(ImprovementTest, ARebirthCannotUseUpACopyThatWasRebornMoreOften) {
  const CardModel card = has({.lvl = 40, .upgrade = 4, .ascend = 1}),
                  better = has({.lvl = 40, .upgrade = 4, .ascend = 2});
  openCard(card, 3);
  tap("btnPlus");
  tap("scroll/0/btnArea");
  EXPECT_FALSE(c.isVisible("checkMark")) << c.tree();
  const Value both = {{"pcid", card.getPcid()}, {"targetPcid", better.getPcid()}};
  EXPECT_EQ(ask(server, "card/ascend", both).refusal, "This card can't be used for this rebirth.");
}

TEST_F(ImprovementTest, ARebirthCannotUseUpCopiesWithBadgesOrStickers) {
  const CardModel card = has({.lvl = 40, .upgrade = 4}), copy = has();
  openCard(card, 3);
  tap("btnPlus");
  for (const auto& [worn, why] :
       {std::pair{"medals", "is wearing a badge"}, std::pair{"paster", "is wearing a sticker"}}) {
    copy.record.set(worn, Value::list({1}));
    tap("scroll/0/btnArea");
    EXPECT_TRUE(c.hasText(why)) << c.tree();
    tap("button2");
    EXPECT_FALSE(c.isVisible("checkMark"));
    copy.record.set(worn, Value::list());
  }
  tap("scroll/0/btnArea");
  EXPECT_TRUE(c.isVisible("checkMark"));
}

// The player opens a copy's page from the list of copies. There, the copy's own rebirth uses up the first
// card.
TEST_F(ImprovementTest, ReturningToACardUsedUpByARebirthShowsTheNextCard) {
  const CardModel card = has({.lvl = 40, .upgrade = 4, .ascend = 1}), copy = has({.lvl = 30, .upgrade = 3}),
                  other = has({}, "Algarvio4");
  open(CardDetail, Value::list({card.getPcid(), other.getPcid()}), 0, Value(), 3);
  tap("btnPlus");
  tap("scroll/0/btnArea");
  tap("button2");
  EXPECT_EQ(scenes().curSceneInfo()->ctrl->arguments()[0][0], copy.getPcid());
  PlayerCardsMapModel().removeCardData(Value::list({card.getPcid()}));
  c.back();
  waitUntilIdle();
  c.seconds(1);
  EXPECT_FALSE(c.has("selectTip")) << "the choice was for a card that has gone";
  EXPECT_EQ(scenes().curSceneInfo()->ctrl->stateToSave()["place"], 1);
}

// These dialogs lead to other screens, where the player can sell the card.
TEST_F(ImprovementTest, ReturningToARemovedCardDoesNotReopenItsDialogs) {
  const CardModel other = has({}, "Algarvio4");
  for (const char* place : {"equipsMap/s4", "skillsMap/s1"}) {
    const CardModel card = has();
    open(CardDetail, Value::list({card.getPcid(), other.getPcid()}));
    tap(place);
    open(OwnedCards);
    PlayerCardsMapModel().removeCardData(Value::list({card.getPcid()}));
    c.back();
    c.seconds(1);
    EXPECT_EQ(c.text("showArea/name"), "Algarvio");
    EXPECT_TRUE(scenes().curSceneInfo()->dialogs.empty()) << place;
  }
}

// ---- Badges ----

TEST_F(ImprovementTest, ARemovedBadgeReturnsToTheBag) {
  club.info.set("lvl", 70);
  const CardModel card = has({.lvl = 40, .upgrade = 4});
  const Value medal = club.give({{"medal", makeItemList(1001)}})["medal"][0].clone();
  club.player["medal"].take(medal["pmid"].text());
  medal.set("position", 1);
  kept(card).set("medals", Value::list({medal}));
  logInAgain();
  openCard(card, 4);
  tap("slots/m1");
  EXPECT_EQ(c.text("medalName"), "Tin Compass");
  tap("btnUnload");
  EXPECT_EQ(CardModel::owned(card.getPcid()).record["medals"].size(), 0);
  EXPECT_TRUE(PlayerMedalsMapModel.getData(medal["pmid"]).isRecord());
}

TEST_F(ImprovementTest, AtTheBadgeLimitBadgesCanBeReplacedButNotAdded) {
  club.info.set("lvl", 70);
  const CardModel card = has({.lvl = 40, .upgrade = 4});
  for (const int medalId : {1002, 1005, 1001}) {
    const Value medal = club.give({{"medal", makeItemList(medalId)}})["medal"][0];
    if (medalId == 1001) continue;
    const int position = medalId - 1000;
    ask(server, "medal/equip", {{"pcid", card.getPcid()}, {"pmid", medal["pmid"]}, {"position", position}});
  }
  logInAgain();
  openCard(card, 4);
  EXPECT_EQ(c.text("pageArea/count"), "2/2");
  const auto isOffered = [this] { return c.has("MedalEquipPage"); };
  tap("slots/m1");
  EXPECT_FALSE(isOffered());
  tap("btnReplace");
  EXPECT_FALSE(isOffered());
  tap("slots/m2");
  tap("btnReplace");
  EXPECT_TRUE(isOffered()) << "an existing badge must be replaceable";
}

}  // namespace
}  // namespace club::cardDetail
