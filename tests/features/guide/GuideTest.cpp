#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guide/Overlays.h"
#include "features/home/HomeScreen.h"
#include "features/story/Story.h"
#include "game/guide/GuideModel.h"
#include "game/match/MatchEvents.h"
#include "tessel/Popups.h"
#include "trial/Matches.h"
#include "trial/story/Story.h"

namespace club {
namespace {

using guide::overlays;
using testing::ElementsAre, testing::IsEmpty;

struct MainTutorial : HomeScreen {
  MainTutorial() : HomeScreen(1, {.flags = {"guideOpen"}}) {}

  void open(const Value& progress = Value::record(), const char* nextMatch = "Q101") {
    club.player.set("guide", progress);
    reach(club, nextMatch);
    serveStory(club, server);
    HomeScreen::open();
    c.seconds(1);
  }
  void tap(const char* name) {
    c.tap(name);
    c.seconds(2);
  }
  void goToTheStory() {
    open();
    for (const char* step : {"C1/btnContinue", "btnStart", "questBoxView/enterBtn"}) tap(step);
    hear();
    tap("C3/btnContinue");
  }
  void play(int stars) {
    planResult(club, stars, 0);
    tap("startBtn");
  }
  void hear() {  // closes the story's dialogue
    while (dialogs().topDialog() && dialogs().topDialog()->find("txtDialog")) {
      EXPECT_THAT(overlays(), IsEmpty());
      tap("btnContinue");
    }
  }
};

TEST_F(MainTutorial, GuidesThePlayerFromTheHomeScreenToTheFirstMatch) {
  open();
  EXPECT_TRUE(isGuideRunning());
  EXPECT_EQ(requestCount("player/homeEvent"), 0) << "nothing gets in its way";
  EXPECT_THAT(overlays(), ElementsAre("C1"));
  EXPECT_THAT(c.text("C1/txtDialog"), testing::StartsWith("Welcome to Harbour Town!"));
  EXPECT_EQ(lastRequest("player/guide")["step"], 1100);

  tap("C1/btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("ToStartGamePage", "S1"));
  EXPECT_EQ(c.find("ToStartGamePage")->toScreen(), c.find("btnStart")->toScreen());
  showAlertPop("tips", "anything");
  c.seconds(1);
  tap("button2");
  EXPECT_EQ(lastRequest("player/guide")["step"], 1150) << "a message box isn't a step";

  tap("btnStart");
  EXPECT_THAT(overlays(), ElementsAre("ToMainLine"));
  tap("questBoxView/enterBtn");
  hear();
  tap("C3/btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("WatchEnemies", "S1"));
  tap("chapterScrollerView/0/0/touchMask");
  EXPECT_THAT(overlays(), ElementsAre("QuestEnter"));
  EXPECT_EQ(c.find("QuestEnter")->toScreen(), c.find("startBtn")->toScreen());
}

TEST_F(MainTutorial, GuidesThePlayerBackToTheHomeScreenAfterTheFirstMatch) {
  goToTheStory();
  tap("chapterScrollerView/0/0/touchMask");
  play(0);
  tap("btnContinue");  // two pages of advice
  tap("btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("QuestEnter")) << "he may try again";

  play(3);
  hear();
  EXPECT_THAT(overlays(), ElementsAre("NewCloseQuestReward"));
  EXPECT_EQ(c.find("NewCloseQuestReward")->toScreen(), c.find("confirmBtn")->toScreen());
  club::tap(*c.find("confirmBtn"));
  for (double time = 0; time < 2; time += Client::frameTime) {
    c.frames();
    EXPECT_TRUE(overlays().empty() || c.has("confirmBtn")) << time << " s after the reward";
  }
  hear();
  for (const char* speaker : {"S22", "S23", "C1"}) {
    EXPECT_THAT(overlays(), ElementsAre(speaker));
    tap("btnContinue");
  }
  EXPECT_THAT(overlays(), ElementsAre("ToHome", "S1"));
  EXPECT_EQ(c.find("ToHome")->toScreen(), c.find("infoBarBox/btnBack")->toScreen());
  tap("infoBarBox/btnBack");
  EXPECT_THAT(overlays(), ElementsAre("ToPlayers", "S1"));
  EXPECT_EQ(lastRequest("player/guide")["step"], 2700);
}

TEST_F(MainTutorial, ContinuesIfThePlayerStartsTheMatchBeforeTappingTheStage) {
  goToTheStory();
  play(3);
  hear();
  EXPECT_THAT(overlays(), ElementsAre("NewCloseQuestReward"));
}

TEST_F(MainTutorial, ResumesAfterAnInterruption) {
  open({{"main", 1500}});
  EXPECT_EQ(scenes().curSceneInfo()->path, StoryMap.path);
  hear();
  EXPECT_THAT(overlays(), ElementsAre("S22")) << "the reward was collected before the interruption";
  tap("S22/btnContinue");
  tap("S23/btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("C1"));
}

// The player keeps the reward even if he left before he saw it.
TEST_F(MainTutorial, SkipsAMatchThePlayerHasAlreadyWon) {
  open({{"main", 1400}}, "Q102");
  EXPECT_EQ(scenes().curSceneInfo()->path, StoryMap.path);
  hear();
  EXPECT_THAT(overlays(), ElementsAre("S22"));
}

TEST_F(MainTutorial, ContinuesOnTheHomeScreenIfThePlayerGoesBack) {
  open({{"main", 1500}});
  hear();
  EXPECT_THAT(overlays(), ElementsAre("S22"));
  tap("infoBarBox/btnBack");
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_THAT(overlays(), ElementsAre("ToPlayers", "S1"));
}

TEST_F(MainTutorial, ABlackScreenWithTextClosesByItselfOrWhenTapped) {
  tables()["Guide"]["1100"].set("textType", "BlackScreen");
  open();
  c.seconds(1.5);
  EXPECT_THAT(overlays(), ElementsAre("BlackScreen"));
  c.seconds(1);
  EXPECT_THAT(overlays(), ElementsAre("ToStartGamePage", "S1"));

  stored::PlayerGuide.set(Value::record());
  open();
  c.tap("BlackScreen/btnContinue");
  c.seconds(0.6);
  EXPECT_THAT(overlays(), ElementsAre("ToStartGamePage", "S1"));
  c.seconds(3);
  EXPECT_EQ(lastRequest("player/guide")["step"], 1150);
}

TEST(GuideModel, OnlyCompletingTheMainTutorialIsReportedToAnalytics) {
  Client c({.flags = {"guideOpen", "lang_orv"}});
  int told = 0;
  natevt().reg("Complete_Tutorial", [&](const Args&) -> Value { return ++told; });
  tables()["Guide"].set("99999", {{"type", "rules"}});
  guide::initCurModule("rules");
  guide::cacheStep(99999);
  EXPECT_FALSE(isGuideInProgress("rules"));
  guide::initCurModule("main");
  for (int step = guide::getNextStep(); step > 0; step = guide::getNextStep()) {
    EXPECT_EQ(told, 0);
    guide::cacheStep(step);
  }
  EXPECT_EQ(told, 1);
  EXPECT_FALSE(isGuideRunning());
}

TEST(GuideTips, CloseWhenTapped) {
  const std::string folder = "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/";
  Player c;
  const auto add = [&](const char* tip) {
    resources().addChild(stage().root(), folder + tip + ".prefab");
    c.frames(2);
  };
  bool pointsToSkip = false;
  events().addEvent(match::SkipSuggested, [&] { pointsToSkip = true; });
  add("SkipMatch");
  c.tap("btnContinue");
  EXPECT_TRUE(pointsToSkip);
  add("GuideReQuestEnter1");
  EXPECT_EQ(c.text("dialog"), trans("lost_stage_advice_1"));
  c.tap("btnContinue");
  EXPECT_EQ(c.text("dialog"), trans("lost_stage_advice_2"));
  c.tap("btnContinue");
  EXPECT_EQ(stage().root().find("btnContinue"), nullptr);
}

TEST_F(MainTutorial, AFinishedTutorialDoesNotStartAgain) {
  open({{"main", 9999}, {"rules", 0}});
  EXPECT_FALSE(isGuideRunning());
  EXPECT_FALSE(isGuideInProgress("rules")) << "a module without steps has no end to wait for";
  EXPECT_THAT(overlays(), IsEmpty());
}

TEST_F(MainTutorial, AFailedProgressReportIsRetriedOnlyUntilTheNextStepBegins) {
  server.on("player/guide", {.code = 999});
  open();
  c.seconds(7);
  EXPECT_EQ(requestCount("player/guide"), 3);
  server.on("player/guide", {});
  tap("C1/btnContinue");
  c.seconds(10);
  EXPECT_EQ(requestCount("player/guide"), 4);
  EXPECT_EQ(lastRequest("player/guide")["step"], 1150);
}

}  // namespace
}  // namespace club
