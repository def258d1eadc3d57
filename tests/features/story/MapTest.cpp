// The map with a server, but without matches.
#include <gtest/gtest.h>

#include <algorithm>
#include <sstream>

#include "core/Tables.h"
#include "features/story/DropSource.h"
#include "features/story/Story.h"
#include "features/story/Sweep.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "libs/Json.h"
#include "rules/TableConstants.h"
#include "support/Account.h"
#include "support/ClubTest.h"
#include "support/Player.h"
#include "tessel/Request.h"
#include "trial/DataFuzzer.h"
#include "trial/GameServer.h"
#include "trial/Matches.h"
#include "trial/story/Story.h"

namespace club::story {
namespace {

struct StoryMapTest : testing::Test {
  GameServer server;
  Player c{server.options()};
  TrialClub club{20};
  int heardAtFirst = 0;  // number of panels

  void open(const std::string& reached, const std::string& toVisit = "", const Value& equipment = {}) {
    reach(club, reached);
    club.serve(server);
    applyAccount(club.reply());
    c.open(Home);
    c.open(StoryMap, toVisit, false, equipment);
    c.waitUntilIdle();
    heardAtFirst = hear();
  }
  void play(int stars) {
    planResult(club, stars, 0);
    c.tap("startBtn");
    c.seconds(2);
  }
  void answer(const char* button) {
    c.tap(button);
    c.seconds(0.5);
  }
  int asked(const char* path) {
    return static_cast<int>(std::ranges::count(server.received, path, &ServerRequest::path));
  }
  int hear() {  // reads all panels
    int panels = 0;
    for (; panels < 30 && c.has("btnContinue"); ++panels) c.tap("btnContinue");
    return panels;
  }
  std::string stage() { return c.text("stageName").substr(0, c.text("stageName").find(' ')); }
  std::string box(int index) { return "chapterScrollerView/0/" + std::to_string(index); }
};

TEST_F(StoryMapTest, AFirstWinUnlocksTheNextStage) {
  open("Q103");
  EXPECT_EQ(stage(), "1-3");
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>20</color>/20");
  const double energy = PlayerInfoModel().getEnergy();
  play(2);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy - 10);
  EXPECT_EQ(c.text("expNum"), "10") << c.tree();
  EXPECT_FALSE(c.isVisible(box(3) + "/teamLogo"));  // still looks locked
  EXPECT_EQ(stage(), "1-4");
  c.tapNow("confirmBtn");
  c.seconds(0.7);
  EXPECT_TRUE(c.isVisible(box(3) + "/teamLogo"));
  EXPECT_TRUE(c.isVisible(box(3) + "/teamLogoGray"));  // the colours are fading in
  EXPECT_GT(hear(), 0);
  EXPECT_EQ(server.last().body()["step"], 1);
  c.seconds(1);
  EXPECT_FALSE(c.isVisible(box(3) + "/teamLogoGray"));
  c.seconds(2);
  EXPECT_TRUE(c.has("PlayerLetter")) << "a first letter has arrived";
  dialogs().closeScreenDialogs();
  c.seconds(1);
  c.tapNow("startBtn");
  EXPECT_EQ(asked("quest/accept"), 2);
}

TEST_F(StoryMapTest, OnlyTheFirstWinPlaysDialogueBeforeTheReward) {
  open("Q101");
  play(1);
  EXPECT_FALSE(c.has("confirmBtn"));
  EXPECT_GT(hear(), 0);
  c.seconds(1);
  c.tap("confirmBtn");
  c.seconds(3);
  hear();
  c.tap(box(0) + "/touchMask");
  c.seconds(1);
  EXPECT_EQ(stage(), "1-1");
  play(3);
  EXPECT_EQ(hear(), 0);
  EXPECT_TRUE(c.has("confirmBtn"));
  c.tap("confirmBtn");
  c.seconds(1);
  EXPECT_EQ(stage(), "1-1");  // a replay doesn't continue the story
  EXPECT_TRUE(c.isVisible("Star3"));
}

TEST_F(StoryMapTest, TheNextStagesDialoguePlaysBeforeANewLetterOpens) {
  open("Q103");
  server.pushWithEveryReply({{"letterUnread", 1}});
  play(2);
  c.tap("confirmBtn");
  c.seconds(4);
  EXPECT_FALSE(c.has("PlayerLetter")) << "the dialogue comes first";
  EXPECT_GT(hear(), 0);
  c.seconds(3);
  EXPECT_TRUE(c.has("PlayerLetter")) << c.tree();
}

TEST_F(StoryMapTest, NewLettersDoNotOpenAgainIfThePlayerHasAlreadyOpenedThem) {
  open("Q103");
  server.pushWithEveryReply({{"letterUnread", 1}});
  play(2);
  c.tap("confirmBtn");
  c.seconds(0.7);
  hear();
  while (!c.has("PlayerLetter")) c.tapNow("playerLetterBtn");
  c.seconds(2);
  const auto& open = scenes().curSceneInfo()->dialogs;
  EXPECT_EQ(std::ranges::count(open, Letters.path, &DialogInfo::path), 1) << c.tree();
}

TEST_F(StoryMapTest, AWorseReplayStillShowsTheBestStarRating) {
  open("Q104", "Q102");
  const auto items = [](int num) -> Value { return {{"item", makeItemList(1001, num)}}; };
  club.give(items(40));
  const Value drops = club.give({{"d", 2}}),
              won = {{"star", 1}, {"reward", club.give(items(3))}, {"exchangeReward", drops}};
  server.once("match/match", {.val = {{"matchType", "quest"}, {"settlement", won}}});
  c.tap("startBtn");
  c.seconds(1);
  EXPECT_EQ(static_cast<const Image&>(*c.find("Star3")).color, Color{});
  EXPECT_TRUE(c.isVisible("rewardBox"));
  EXPECT_EQ(c.text("rewardScrollerContent/0/addNumText"), "x3") << c.tree();
  c.back();
  c.seconds(1);
  c.tap("confirmBtn");
  c.seconds(1);
  EXPECT_EQ(hear(), 0);  // a replay unlocks nothing
  EXPECT_EQ(stage(), "1-2");
}

TEST_F(StoryMapTest, EventDropsAreGrantedBeforeTheDialogue) {
  open("Q101");
  const double had = PlayerInfoModel().getMoney();
  const Value won = {{"star", 1}, {"reward", {{"m", 20}}}, {"exchangeReward", {{"m", 700}}}};
  server.once("match/match", {.val = {{"matchType", "quest"}, {"settlement", won}}});
  c.tap("startBtn");
  c.seconds(1);
  EXPECT_TRUE(c.has("btnContinue")) << c.tree();
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 720);
}

TEST_F(StoryMapTest, DropsNeededByAStarterAreMarked) {
  const Value eid = tables()["QuestTeam"]["Q102"]["itemDrop"]["Rand1"]["eqs"][0][0],
              pcid = club.player["teams"]["teams"][0]["init"]["2"];
  for (const bool isWorn : {false, true}) {
    for (const Value& card : club.player["cards"].items())
      if (card["pcid"] == pcid) card["equips"].set(0, {{"slot", 0}, {"eid", eid}, {"isEquip", isWorn}});
    open("Q103", "Q102");
    EXPECT_EQ(c.isVisible("rewardScrollerContent/" + eid.text() + "/equipUseSymbol"), !isWorn);
  }
}

TEST_F(StoryMapTest, LosingAMatchCostsAnAttemptButOnlyTwoEnergy) {
  open("Q103");
  const double energy = PlayerInfoModel().getEnergy();
  play(0);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy - 2);
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>19</color>/20");
  EXPECT_FALSE(c.has("confirmBtn"));
}

TEST_F(StoryMapTest, ClearingAChapterUnlocksTheNextOne) {
  open("Q210");
  play(3);
  hear();
  c.seconds(1);
  c.tap("confirmBtn");
  c.seconds(1);
  EXPECT_EQ(c.text("nextChapterTitle").substr(0, 21), "quest_chapterIndex(3)") << c.tree();
  EXPECT_TRUE(c.isVisible("nowChapterBox"));
  EXPECT_TRUE(c.back());
  c.seconds(1);
  hear();
  EXPECT_EQ(stage(), "3-1");
  EXPECT_EQ(c.text("chapterIndex"), "quest_chapterIndex(3)");
}

TEST_F(StoryMapTest, AReplayDoesNotAnnounceAClearedChapterAgain) {
  open("Q301", "Q210");
  play(3);
  hear();
  c.seconds(1);
  c.tap("confirmBtn");
  c.seconds(1);
  EXPECT_FALSE(c.has("nextChapterTitle")) << c.tree();
}

TEST_F(StoryMapTest, ClearingTheThirdStageUnlocksLetters) {
  open("Q103");
  EXPECT_FALSE(c.isVisible("playerLetterBtnBox") || c.isVisible("letterTip"));
  updateProgress({{"Q103", {{"star", 1}}}});
  EXPECT_TRUE(c.isVisible("playerLetterBtnBox") && c.isVisible("letterTip"));
  updateProgress({{"Q104", {{"star", 1}}}, {"Q105", {{"star", 1}}}});
  EXPECT_FALSE(c.isVisible("letterTip")) << "the hint is no longer needed";
}

TEST_F(StoryMapTest, ANewChapterIsNotAnnouncedIfThePlayersLevelIsTooLow) {
  club.info.set("lvl", 1);
  club.info.set("exp", 0);
  open("Q108");
  play(3);
  hear();
  c.seconds(1);
  c.tap("confirmBtn");
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("nowChapterBox"));
  EXPECT_EQ(stage(), "1-8");
  EXPECT_TRUE(c.isVisible(box(7) + "/teamLogo"));
}

// The server's reply doesn't include the chapter that the new level unlocks.
TEST_F(StoryMapTest, ReachingANewLevelCanUnlockAChapter) {
  club.info.set("lvl", 1);
  club.info.set("exp", tables().row("PlayerLevel", 2)["playerExp"].num() - 1);
  open("Q108");
  play(3);
  hear();
  c.seconds(1);
  EXPECT_EQ(stage(), "2-1");
  c.tap("confirmBtn");
  c.seconds(1);
  c.back();
  c.seconds(1);
  EXPECT_TRUE(c.has("UserLevelUp"));
  EXPECT_FALSE(c.has("btnContinue"));  // the next stage's dialogue waits
  for (int notices = 0; notices < 9 && !c.has("btnContinue"); ++notices) {
    c.seconds(1);
    c.back();
  }
  EXPECT_GT(hear(), 0);
}

TEST_F(StoryMapTest, TheStageStaysSelectedIfTheServerRefusesTheMatch) {
  open("Q103");
  c.tap(box(0) + "/touchMask");
  c.seconds(1);
  server.once("quest/accept", {.code = 5});
  c.tap("startBtn");
  answer("button2");  // closes the error message
  EXPECT_EQ(stage(), "1-1");
  EXPECT_EQ(selected().id, "Q101");
  EXPECT_EQ(asked("match/match"), 0);
}

TEST_F(StoryMapTest, PlayingRequiresAttemptsAndEnergy) {
  open("Q103");
  PlayerInfoModel().setEnergy(9);
  club.info.set("sp", 9);
  server.once("user/spRecover", {.code = 5});
  c.tap("startBtn");
  EXPECT_NE(c.text("content"), "strengthNotEnoughAndBuy") << "the energy may have recovered";
  answer("button2");  // closes the error message
  c.tap("startBtn");
  EXPECT_EQ(c.text("content"), "strengthNotEnoughAndBuy") << c.tree();
  answer("button1");
  updateProgress({{"Q103", {{"remainCnt", 0}}}});
  c.tap("startBtn");
  EXPECT_EQ(c.text("content"), "request_reset_time3/3");
  answer("button2");
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>20</color>/20");
  PlayerInfoModel().setEnergy(10);
  c.tap("startBtn");
  EXPECT_EQ(asked("quest/accept"), 1);
}

// The game stayed open on this page for hours, or the computer was asleep.
TEST_F(StoryMapTest, EnergyThatHasRecoveredMeanwhileIsEnoughForAMatch) {
  open("Q103");
  PlayerInfoModel().setEnergy(9);
  club.info.set("sp", 40);
  c.tap("startBtn");
  EXPECT_EQ(asked("quest/accept"), 1) << c.tree();
}

TEST_F(StoryMapTest, SweepingRequiresThreeStarsAndEnergyForEachMatch) {
  open("Q103", "Q102");
  for (const int stars : {2, 3}) {
    updateProgress({{"Q102", {{"star", stars}, {"remainCnt", 3}}}});
    PlayerInfoModel().setEnergy(25);  // each stage costs 10
    club.info.set("sp", 25);
    c.tap("sweepRepeatedly");
    EXPECT_EQ(c.has("button1"), stars == 3) << c.tree();
  }
  EXPECT_EQ(c.text("content"), "strengthNotEnoughAndBuy");
  answer("button1");
  EXPECT_EQ(asked("quest/sweepTen"), 0);
  PlayerInfoModel().setEnergy(30);
  c.tap("sweepRepeatedly");
  EXPECT_EQ(asked("quest/sweepTen"), 1);
}

TEST_F(StoryMapTest, APlayerWithNoStageResetsLeftIsOfferedAHigherVipLevel) {
  open("Q103");
  updateProgress({{"Q103", {{"remainCnt", 0}}}});
  server.on("quest/resetCost", {.val = {{"reset", 3}, {"resetMaxTimes", 3}}});
  for (const auto& [vip, text] : {std::pair{13, "request_tip"}, {14, "request_reset_time_is_zero"}}) {
    PlayerInfoModel().data["vip"].set("lvl", vip);
    c.tap("startBtn");
    EXPECT_EQ(c.text("content"), text);
    answer("button1");
  }
}

TEST_F(StoryMapTest, ASweepGrantsRewardsWithoutAMatch) {
  open("Q103");
  EXPECT_FALSE(c.isVisible("sweepNormalText"));
  c.tap("sweepOnce");
  EXPECT_EQ(asked("quest/sweep"), 0);
  c.tap(box(1) + "/touchMask");
  c.seconds(1);
  EXPECT_EQ(c.text("sweepTenNormalText"), "sweep x10");
  EXPECT_EQ(c.text("sweepCuponNumText"), "x15");
  c.tap("sweepOnce");
  EXPECT_EQ(c.text("sweepContent/0/title"), "") << c.tree();
  EXPECT_EQ(c.text("sweepCuponNumText"), "x14");
  c.tap("confirmButton");
  c.seconds(1);

  PlayerInfoModel().setEnergy(100);
  club.info.set("sp", 100);
  c.tap("sweepRepeatedly");
  c.seconds(6);
  EXPECT_EQ(c.text("expNum"), "100") << c.tree();
  EXPECT_EQ(server.last().body()["cnt"], 10);
  EXPECT_EQ(ItemsMapModel.getNum(CommonConstants::SweepItemId), 4);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), 0);
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>9</color>/20");
  EXPECT_EQ(c.text("sweepTenNormalText"), "sweep x9") << "no more sweeps than attempts";
  EXPECT_TRUE(c.isVisible("sweepOnce/matchCost/(not enough energy)"));
  EXPECT_FALSE(c.isVisible("sweepOnce/matchCost/(not enough tickets)"));
  c.tap("confirmButton");
  c.seconds(1);
  PlayerInfoModel().setEnergy(100);
  EXPECT_FALSE(c.isVisible("sweepOnce/matchCost/(not enough energy)"));
  EXPECT_TRUE(c.isVisible("sweepRepeatedly/matchCost/(not enough tickets)"));
  c.tap("sweepRepeatedly");
  EXPECT_EQ(c.text("content"), "sweepCuponNotEnoughAndBuy");
  club::tap(*c.find("button2"));
  while (dialogs().topDialog()) c.frames();
  club::tap(*c.find("btnMoney"));  // also opens the store
  c.seconds(2);
  c.back();
  c.seconds(1);
  EXPECT_EQ(scenes().curSceneInfo()->path, StoryMap.path) << "the shop must open only once";
}

// The player could otherwise see the price of one stage and play another.
TEST_F(StoryMapTest, NoMatchStartsWhileAnotherStageIsBeingSelected) {
  open("Q103");
  c.tapNow(box(1) + "/touchMask");
  c.tapNow("startBtn");
  c.seconds(1);
  EXPECT_EQ(asked("quest/accept"), 0);
  c.tap("startBtn");
  EXPECT_EQ(asked("quest/accept"), 1) << c.tree();
}

TEST_F(StoryMapTest, AStagesExtraConditionIsHiddenWhenAnotherStageIsSelected) {
  open("Q206");
  EXPECT_TRUE(c.isVisible("conditionTitle")) << c.tree();
  c.tap(box(0) + "/touchMask");
  c.seconds(1);
  EXPECT_EQ(stage(), "2-1");
  EXPECT_FALSE(c.isVisible("conditionTitle"));
}

// Shows each win and then the total. The shown values are gains, not balances.
TEST_F(StoryMapTest, ASweepShowsEachWinsRewardAndThenTheTotal) {
  open("Q103", "Q102");
  const Value item = 1001;
  club.give({{"item", makeItemList(item, 40)}});
  applyAccount(club.reply());
  const double energy = PlayerInfoModel().getEnergy(), money = PlayerInfoModel().getMoney();
  const Value won = club.give({{"m", 500}, {"item", makeItemList(item, 3)}}), drops = club.give({{"d", 2}});
  server.once("quest/sweepTen", {.val = {{"reward", {{"total", won}, {"list", Value::list({won, won})}}},
                                         {"info", {{"sp", energy - 20}}},
                                         {"exchangeReward", drops}}});
  c.tapNow("sweepRepeatedly");
  c.seconds(0.2);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy - 20);
  EXPECT_EQ(PlayerInfoModel().getMoney(), money + 500);
  EXPECT_GE(ItemsMapModel.getNum(item), 43);
  EXPECT_TRUE(c.isVisible("rewardBox")) << "the event's extra reward";
  const auto& bars = c.find("sweepContent")->children();
  EXPECT_EQ(bars.size(), 1);
  c.seconds(0.6);
  EXPECT_EQ(bars.size(), 2);
  c.seconds(2);
  EXPECT_EQ(c.text("sweepContent/2/rewardContent/1/addNumText"), "x3") << c.tree();
}

struct SweepInATerminal : ClubTest {
  SweepInATerminal() : ClubTest({.host = {.rendersGraphics = false}}) {}
};

TEST_F(SweepInATerminal, ShowsAllRewardsAtOnce) {
  const Value won = club.give({{"m", 500}});
  server.once("quest/sweepTen", {.val = {{"reward", {{"total", won}, {"list", Value::list({won, won})}}}}});
  open(Home);
  launch(sweepStage(Stage{"Q102"}, 2));
  c.seconds(0.4);
  EXPECT_EQ(c.find("sweepContent")->children().size(), 3U) << c.tree();
}

TEST_F(StoryMapTest, EventDropsAreGrantedEvenAfterADefeat) {
  open("Q103");
  const double had = PlayerInfoModel().getMoney();
  server.once("match/match", {.val = {{"settlement", {{"star", 0}, {"exchangeReward", {{"m", 700}}}}}}});
  play(0);
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 700);
}

TEST_F(StoryMapTest, ASweepIsChargedOnlyOnceDespiteALostReply) {
  open("Q103", "Q102");
  server.once("quest/sweep", {.fault = ConnectionFault::ReplyLost});
  c.tap("sweepOnce");
  c.seconds(1);
  answer("button1");  // sends the request again
  c.tap("confirmButton");
  EXPECT_EQ(asked("quest/sweep"), 2);
  EXPECT_EQ(c.text("sweepCuponNumText"), "x14");
  for (const Value& item : club.player["item"].items())
    EXPECT_EQ(ItemsMapModel.getNum(item["id"]), item["num"].num()) << item["id"].text();
  EXPECT_EQ(PlayerInfoModel().getEnergy(), club.info["sp"].num());
}

TEST_F(StoryMapTest, NewTicketsUpdateTheDisplayedTicketCount) {
  open("Q103", "Q102");
  EXPECT_EQ(c.text("sweepCuponNumText"), "x15");
  ItemsMapModel.setNum(CommonConstants::SweepItemId, 18);
  EXPECT_EQ(c.text("sweepCuponNumText"), "x18");
}

TEST_F(StoryMapTest, TheSweepResultShowsThatAFootballerCanWearTheNewEquipment) {
  const std::string eid = tables()["QuestTeam"]["Q102"]["itemDrop"]["Rand1"]["eqs"][0][0].text();
  open("Q103", "Q102", eid);
  EXPECT_TRUE(c.isVisible("homeBtn"));
  EXPECT_FALSE(c.isVisible("menuBarDynParent"));
  EXPECT_EQ(c.text("sweepTenNormalText"), "sweep x1");
  c.tap("sweepRepeatedly");
  c.seconds(2);
  EXPECT_EQ(c.text("debrisObj/countTxt"), "sweepEqsCanWear") << c.tree();
  c.tap("confirmButton");
  c.seconds(1);
  c.back();
  EXPECT_EQ(visit().equipment, "");
}

TEST_F(StoryMapTest, TheSweepButtonOffersEnoughSweepsForTheMissingFragments) {
  server.once("activity/dropDoubleInfo", {.val = {{"equip", 2}}});
  const Value equipment = "5101";  // made of 20 pieces
  open("Q103", "Q102", equipment);
  const auto sweeps = [&](int owned) {
    EquipPieceMapModel.setNum(equipment, owned);
    send(Changed);
    return c.text("sweepTenNormalText");
  };
  EXPECT_EQ(sweeps(0), "sweep x10");
  EXPECT_EQ(sweeps(5), "sweep x8");  // two pieces from each stage
  EXPECT_EQ(sweeps(20), "sweep x1");
  updateProgress({{"Q102", {{"remainCnt", 4}}}});
  EXPECT_EQ(sweeps(0), "sweep x4") << "no more sweeps than attempts";
  c.tap(box(0) + "/touchMask");
  c.seconds(1);
  EXPECT_EQ(sweeps(20), "sweep x10") << "this stage doesn't drop the equipment";
}

// The player can continue after any reply to a match or a sweep.
TEST_F(StoryMapTest, ADamagedReplyNeverTrapsThePlayerInADialog) {
  open("Q103", "Q102");
  const Value stages = {{"Q102", {{"star", 3}, {"remainCnt", 20}}}};
  const Value won = club.give({{"exp", 10}, {"item", makeItemList(1001)}});
  const Value match = {
      {"matchType", "quest"},
      {"settlement", {{"star", 3}, {"info", {{"sp", 90}}}, {"reward", won}, {"questInfo", stages}}}};
  const Value sweep = {{"reward", {{"total", won}, {"list", Value::list({{{"exp", 10}}})}}},
                       {"cost", {{"item", makeItemList(2, 9)}}},
                       {"info", {{"sp", 90}}},
                       {"questInfo", stages}};
  DataFuzzer fuzzer;
  for (int i = 0; i < 200; ++i) {
    applyAccount(club.reply());
    updateProgress(stages);
    select({"Q102"});
    send(Changed);
    server.on("match/match", {.val = fuzzer.fuzzed(match)});
    server.on("quest/sweep", {.val = fuzzer.fuzzed(sweep)});
    for (const char* button : {"startBtn", "sweepOnce"}) {
      c.tap(button);
      c.seconds(1);
      for (int taps = 0; taps < 20 && dialogs().topDialog(); ++taps) {
        if (!c.back()) c.tap("btnContinue");
        c.seconds(1);
      }
      ASSERT_FALSE(dialogs().topDialog()) << toJson(server.received.back().body()) << c.tree();
    }
  }
  for (std::istringstream errors(c.errors()); errors;) {
    std::string error;
    std::getline(errors, error);
    EXPECT_TRUE(error.empty() || error.ends_with("a reward without contents")) << error;
  }
}

TEST_F(StoryMapTest, ArrowsLeadOnlyToUnlockedChapters) {
  open("Q304");
  c.tapNow("rightSwitchBtn");
  EXPECT_EQ(c.toast(), "quest_chapterNoCleared(3)");
  c.tapNow("leftSwitchBtn");
  EXPECT_EQ(stage(), "2-1");
  c.tapNow("leftSwitchBtn");  // ignored while the map turns
  EXPECT_EQ(stage(), "2-1");
  c.seconds(1);
  c.tapNow("leftSwitchBtn");
  c.seconds(1);
  EXPECT_EQ(stage(), "1-1");
  EXPECT_FALSE(c.isVisible("leftSwitchBtn"));
  c.tapNow("selectChapterBtn");
  c.seconds(0.5);
  EXPECT_EQ(c.text("scrollView/1/starNum"), "30/30") << c.tree();
  c.tapNow("scrollView/1/enterBtn");
  c.seconds(1);
  EXPECT_EQ(stage(), "2-1");
}

TEST_F(StoryMapTest, ReturningFromAStageOpenedByALinkRestoresTheMapPosition) {
  open("Q304");
  c.tap("leftSwitchBtn");
  c.seconds(1);
  c.open(StoryMap, "Q112");
  EXPECT_EQ(c.toast(), "quest_stageNotOpened");  // the stage doesn't exist
  c.back();
  c.open(StoryMap, "Q105");
  EXPECT_EQ(stage(), "1-5");
  c.back();
  EXPECT_EQ(stage(), "2-1");
  EXPECT_EQ(c.text("chapterIndex"), "quest_chapterIndex(2)");
  EXPECT_TRUE(c.isVisible("menuBarDynParent"));
  c.open(StoryMap, "Q105");
  c.tap("homeBtn");
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  c.open(StoryMap);
  EXPECT_EQ(stage(), "3-4");
}

TEST_F(StoryMapTest, StagesAreShownInGroupsOfEight) {
  open("Q210");
  EXPECT_EQ(c.text("chapterScrollerView/1/0/stageNum"), "2-9") << c.tree();
  EXPECT_FALSE(c.isVisible("chapterScrollerView/1/2"));
  EXPECT_TRUE(c.isVisible("scrollerPointGroup/1/mark"));
  EXPECT_FALSE(c.isVisible("scrollerPointGroup/0/mark"));
  c.tap("leftSwitchBtn");
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("scrollerPointGroup"));
}

TEST_F(StoryMapTest, ANewDayRestoresAStagesAttempts) {
  open("Q103");
  play(0);
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>19</color>/20");
  reach(club, "Q103");
  server.pushWithEveryReply({{"spanDay", 1}});
  launch([]() -> Task<> { co_await Request("quest/resetCost", {{"qid", "Q103"}}); });
  c.frames(3);
  server.pushWithEveryReply({});
  c.seconds(1);
  EXPECT_EQ(c.text("challengeNum"), "<color=#EB7227>20</color>/20");
}

TEST_F(StoryMapTest, OpeningTheMapRequestsMissingStoryProgressOnlyOnce) {
  server.on("quest/info", {.val = {{"list", Value::record()}}});
  applyAccount({{"info", club.info}});
  c.open(StoryMap);
  c.seconds(2);
  EXPECT_EQ(asked("quest/info"), 1);
  EXPECT_EQ(stage(), "1-1");
}

struct Sources : View {
  Ui<DropSource> open{this, "open"}, shut{this, "shut"}, named{this, "named"};
};

TEST_F(StoryMapTest, TappingAnItemsSourceOpensItsStage) {
  open("Q304");
  const auto sources = c.open<Sources>();
  sources->open->initView("Q105", {.opensStage = true, .equipment = "1505"});
  sources->shut->initView("Q305", {.opensStage = true});
  sources->named->initView("Q105", {});
  c.frames(2);
  EXPECT_EQ(c.text("shut/desc").substr(0, 5), "3-5  ");
  EXPECT_FALSE(c.isVisible("shut/btnJump"));
  for (const char* button : {"named/btnJump", "named/btnJumpCurrentQuest"}) EXPECT_FALSE(c.isVisible(button));
  c.tap("open/btnJump");
  EXPECT_EQ(stage(), "1-5");
  EXPECT_EQ(visit().equipment, "1505");
  c.back();
  c.tap("shut/btnJumpCurrentQuest");
  EXPECT_EQ(stage(), "3-4");
}

TEST_F(StoryMapTest, DialoguePlaysWhenItsStageIsFirstSelected) {
  open("Q101");
  const int before = static_cast<int>(tables()["QuestDesc"]["Q101"]["1"].size());
  EXPECT_EQ(heardAtFirst, before);
  c.tap("playbackBtn");
  EXPECT_EQ(hear(), before) << "without the dialogue after the match";
  updateProgress({{"Q101", {{"star", 1}}}});
  select({"Q101"});
  send(Changed);
  c.tap("playbackBtn");
  EXPECT_GT(hear(), before);
}

TEST_F(StoryMapTest, SelectingAStagePlaysItsMissedDialogueOnlyOnce) {
  open("Q105");
  updateProgress({{"Q104", {{"read", 0}}}});
  c.tap(box(3) + "/touchMask");
  c.seconds(1);
  EXPECT_GT(hear(), 0);
  c.tap(box(3) + "/touchMask");
  c.seconds(1);
  EXPECT_EQ(hear(), 0);
}

TEST_F(StoryMapTest, DialogueClosesWhenThePlayerLeavesTheMap) {
  open("Q105");
  updateProgress({{"Q104", {{"read", 0}}}});
  c.tap(box(3) + "/touchMask");
  c.seconds(1);
  ASSERT_TRUE(c.has("btnContinue"));
  c.open(Friends);
  c.seconds(1);
  c.back();
  c.seconds(1);
  EXPECT_FALSE(c.has("btnContinue")) << "nothing would close it";
}

TEST_F(StoryMapTest, LeavingTheScreenDuringTheRewardStillUnlocksTheNextStage) {
  open("Q103");
  play(2);
  c.open(Friends);
  c.seconds(1);
  c.back();
  c.seconds(1);
  EXPECT_TRUE(c.isVisible(box(3) + "/teamLogo")) << c.tree();
  EXPECT_FALSE(c.has("confirmBtn")) << "the reward's dialog doesn't return";
}

// The new chapter shows its video and dialogue after the rewards.
TEST_F(StoryMapTest, ASweepCanUnlockAChapter) {
  club.info.set("lvl", 1);
  club.info.set("exp", tables().row("PlayerLevel", 2)["playerExp"].num() - 1);
  reach(club, "Q201");
  open("Q201", "Q102");
  ASSERT_EQ(frontier().id, "Q108");
  c.tap("sweepOnce");
  c.seconds(1);
  EXPECT_EQ(stageBeingUnlocked().id, "Q201");
  EXPECT_EQ(hear(), 0);
  for (int notices = 0; notices < 9 && !c.has("btnContinue"); ++notices) {
    c.back();
    c.seconds(1);
  }
  EXPECT_EQ(stage(), "2-1");
  ASSERT_TRUE(c.has("btnContinue"));
  change(Home);
  c.seconds(1);
  EXPECT_FALSE(c.has("btnContinue")) << "the dialogue must not open on the home screen";
}

}  // namespace
}  // namespace club::story
