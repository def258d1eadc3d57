// Each module of the tutorial, from the first text until the player can continue alone.
#include <map>
#include <set>

#include "core/Tables.h"
#include "features/guide/GuideOverlays.h"
#include "features/guide/Overlays.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/guide/GuideModel.h"
#include "game/items/ShowReward.h"
#include "support/ClubTest.h"
#include "trial/Matches.h"

namespace club::guide {
namespace {

using testing::ElementsAre, testing::IsEmpty;

struct TutorialTest : ClubTest {
  explicit TutorialTest(int level = 12) : ClubTest({.level = level, .host = {.flags = {"guideOpen"}}}) {}

  void enter(const Value& progress) {
    club.player.set("guide", progress);
    logInAgain();
    change(Home);
    wait();
  }
  void wait() {
    c.seconds(2);  // new steps ignore touches briefly
    waitUntilIdle();
  }
  void follow(std::string_view name) {
    tap(name);
    wait();
  }
  void visit(const ScreenCall& screen) {
    go(screen);
    wait();
  }
};

// ---- The main module, after the first match ----

struct BeginnersTutorial : TutorialTest {
  BeginnersTutorial() : TutorialTest(1) {}
  static double experience() {
    double sum = 0;
    for (const Value& pcid : PlayerCardsMapModel().getCardList()) sum += CardModel::owned(pcid).getExp();
    return sum;
  }
};

TEST_F(BeginnersTutorial, ShowsHowToStrengthenACard) {
  enter({{"main", 1600}});
  const double before = experience();
  EXPECT_THAT(overlays(), ElementsAre("ToPlayers", "S1"));
  follow("btnPlayers");
  EXPECT_THAT(overlays(), ElementsAre("ToCard", "S1"));
  EXPECT_EQ(c.find("ToCard")->toScreen(), c.find("cards/0")->toScreen());
  for (const char* step : {"cards/0", "btnLevelUp"}) follow(step);
  EXPECT_THAT(overlays(), ElementsAre("ToExperience", "S1"));
  follow("level1");
  EXPECT_EQ(experience(), before + 60) << c.tree();
  EXPECT_THAT(overlays(), IsEmpty()) << "the hand would make the player use up all items";
  follow("clickButton");
  EXPECT_THAT(overlays(), ElementsAre("C1"));
  EXPECT_FALSE(isGuideInProgress("main"));
  follow("C1/btnContinue");
  c.back();
  c.back();
  wait();
  EXPECT_THAT(overlays(), IsEmpty());
  EXPECT_TRUE(needsArrowToNextMatch()) << "from here on an arrow points to the next match";
}

TEST_F(BeginnersTutorial, ThePreviousHintReturnsWhenThePlayerGoesBack) {
  enter({{"main", 1600}});
  for (const char* step : {"btnPlayers", "cards/0"}) follow(step);
  EXPECT_THAT(overlays(), ElementsAre("ToLevelUp", "S1"));
  c.back();
  wait();
  EXPECT_THAT(overlays(), ElementsAre("ToCard", "S1"));
  c.back();
  wait();
  EXPECT_THAT(overlays(), ElementsAre("ToPlayers", "S1"));
  EXPECT_EQ(lastRequest("player/guide")["step"], 2900) << "the completed steps must stay completed";
}

TEST_F(BeginnersTutorial, EventRewardsAreGrantedWithoutInterruptingTheTutorial) {
  enter({{"main", 1600}});
  const double before = PlayerInfoModel().getMoney();
  grantAndShowEventDrops({{"exchangeReward", {{"m", 700}}}});
  wait();
  EXPECT_EQ(PlayerInfoModel().getMoney(), before + 700);
  EXPECT_EQ(dialogs().topDialog(), nullptr);
}

TEST_F(BeginnersTutorial, CanBeCompletedDespiteARefusedRequest) {
  enter({{"main", 1600}});
  server.on("card/addExp", {.code = 9});
  for (const char* step : {"btnPlayers", "cards/0", "btnLevelUp", "level1", "button2", "clickButton"})
    follow(step);
  EXPECT_FALSE(isGuideInProgress("main"));
  c.errors();
}

// An earlier version's main module was shorter, and these players completed it.
TEST_F(TutorialTest, PlayersWhoCompletedAnEarlierTutorialDoNotRepeatIt) {
  enter({{"main", 1600}});
  EXPECT_FALSE(isGuideInProgress("main") || isGuideRunning());
  EXPECT_THAT(overlays(), IsEmpty());
  EXPECT_EQ(requestCount("player/guide"), 0);
}

// ---- Modules that start later ----

struct Line {
  const char* module;
  ScreenCall screen;
  std::vector<const char*> taps;
  const char* asksFor;  // the request at the end of the module
};
void PrintTo(const Line& line, std::ostream* out) { *out << line.module; }
struct TutorialModule : TutorialTest, testing::WithParamInterface<Line> {};

TEST_P(TutorialModule, RunsOnlyOnce) {
  const auto& [module, screen, taps, asksFor] = GetParam();
  enter({{"main", 9999}});
  planResult(club, 1, 0);
  visit(screen);
  EXPECT_TRUE(isGuideInProgress(module)) << c.tree();
  EXPECT_THAT(overlays(), ElementsAre("C1"));
  for (const char* name : taps) follow(name);
  EXPECT_FALSE(isGuideInProgress(module)) << c.tree();
  if (*asksFor) EXPECT_EQ(requestCount(asksFor), 1) << c.tree();

  const int told = requestCount("player/guide");
  change(Home);
  wait();
  visit(screen);
  EXPECT_THAT(overlays(), IsEmpty());
  EXPECT_EQ(requestCount("player/guide"), told);
}

const Line lines[] = {
    {"transfermarket", TransferMarket, {"C1/btnContinue", "players/0/btnBuy"}, ""},
    {"letter",
     Letters,
     {"C1/btnContinue", "S22/btnContinue", "S22/btnContinue", "replyBtn"},
     "letter/receive"},
    {"league",
     EnterLeague,
     {"C1/btnContinue", "level/clickArea", "rivals/clickArea", "group1/confirmBtn", "mask"},
     "league/sponsor"},
    {"training", Training, {"C1/btnContinue", "shoot", "scroll/0/btnClick"}, ""},
};
INSTANTIATE_TEST_SUITE_P(All, TutorialModule, testing::ValuesIn(lines),
                         [](const auto& line) { return std::string(line.param.module); });

TEST_F(TutorialTest, TheTransferTutorialEndsWhenThePlayerSignsAFootballer) {
  enter({{"main", 9999}});
  visit(TransferMarket);
  follow("C1/btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("ToSigning", "S1"));
  const size_t owned = PlayerCardsMapModel().getCardList().size();
  follow("players/0/btnBuy");
  follow("button2");
  EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), owned + 1);
  follow("mask");
  EXPECT_THAT(overlays(), IsEmpty());
}

TEST_F(TutorialTest, ATutorialEndsIfThePlayerCompletesItsTaskEarly) {
  enter({{"main", 9999}});
  for (const auto& [screen, module, taps] :
       {std::tuple{ScreenCall(Letters), "letter", std::vector{"replyBtn", "mask"}},
        {ScreenCall(TransferMarket), "transfermarket", {"players/0/btnBuy", "button2", "mask"}}}) {
    visit(screen);
    EXPECT_THAT(overlays(), ElementsAre("C1"));
    for (const char* each : taps) follow(each);
    EXPECT_THAT(overlays(), IsEmpty()) << module;
    EXPECT_FALSE(isGuideInProgress(module));
    change(Home);
    wait();
  }
}

// The server's reply ends the previous step while the screen is still blocked.
TEST_F(TutorialTest, TheUpgradeTutorialEndsBeforeAnyDiamondsAreSpent) {
  enter({{"main", 9999}});
  visit(Grounds);
  for (const char* step : {"C1/btnContinue", "Stadium", "Store", "btnLevelUp"}) follow(step);
  EXPECT_THAT(overlays(), ElementsAre("C1"));
  follow("C1/btnContinue");
  EXPECT_THAT(overlays(), IsEmpty()) << "no hand points at a button that costs diamonds";
  const double had = club.info["d"].num();
  follow("btnComplete");
  EXPECT_EQ(club.info["d"], had) << "the player has only been asked";
  follow("button2");
  EXPECT_EQ(club.info["d"], had - 180);
}

TEST_F(TutorialTest, TheUpgradeTutorialDoesNotAskForTheShopAgainDuringItsConstruction) {
  enter({{"main", 9999}});
  visit(Grounds);
  for (const char* step : {"C1/btnContinue", "Stadium", "Store", "btnLevelUp", "C1/btnContinue"})
    follow(step);
  c.back();
  wait();
  EXPECT_TRUE(c.isVisible("Store")) << c.tree();
  EXPECT_THAT(overlays(), IsEmpty());
}

TEST_F(TutorialTest, TutorialTextClosesWithItsScreen) {
  enter({{"main", 9999}});
  visit(StoryMap);
  while (c.has("btnContinue")) follow("btnContinue");  // the story's dialogue comes first
  visit(Letters);
  follow("C1/btnContinue");
  EXPECT_THAT(overlays(), ElementsAre("ToWishes", "S22")) << c.tree();
  while (dialogs().topDialog()) {
    c.back();
    wait();
  }
  EXPECT_THAT(overlays(), IsEmpty()) << c.tree();
}

// The welcome appears only once. Later the league opens at the current step.
TEST_F(TutorialTest, TheLeagueTutorialResumesOnTheNextVisitAfterARefusedRequest) {
  enter({{"main", 9999}});
  visit(EnterLeague);
  server.once("league/enter", {.val = "Come back later.", .code = 9});
  for (const char* step :
       {"C1/btnContinue", "level/clickArea", "rivals/clickArea", "group1/confirmBtn", "button2"})
    follow(step);
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_TRUE(isGuideInProgress("league"));
  visit(EnterLeague);
  follow("mask");  // explains the sponsor's payments
  EXPECT_THAT(overlays(), ElementsAre("ToNextRound", "S1")) << c.tree();
  EXPECT_FALSE(isGuideInProgress("league"));
  c.errors();
}

TEST_F(TutorialTest, ResumesWhenThePlayerLogsInAgain) {
  enter({{"main", 9999}, {"training", 9200}});
  EXPECT_EQ(scenes().curSceneInfo()->path, Training.path);
  EXPECT_THAT(overlays(), ElementsAre("C1"));
}

TEST_F(TutorialTest, DoesNotBlockTheHomeScreenIfItCannotResume) {
  server.once("league/index", {.val = "Come back later.", .code = 9});
  enter({{"main", 9999}, {"league", 8200}});
  EXPECT_TRUE(isGuideRunning());
  follow("button2");
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_FALSE(isGuideRunning()) << "the back key would do nothing";
  visit(EnterLeague);
  EXPECT_THAT(overlays(), ElementsAre("C1"));
  c.errors();
}

// Otherwise the button would appear again at the next visit to the story.
TEST_F(TutorialTest, ATutorialIsCancelledIfThePlayerLeavesTheMapBeforeItResumes) {
  enter({{"main", 9999}, {"letter", 7200}});
  EXPECT_EQ(scenes().curSceneInfo()->path, StoryMap.path);
  EXPECT_TRUE(c.isVisible("txtDialog")) << "the story's dialogue comes first";
  change(Home);
  wait();
  EXPECT_FALSE(isGuideRunning());
  visit(StoryMap);
  while (dialogs().topDialog() && dialogs().topDialog()->find("txtDialog")) follow("btnContinue");
  EXPECT_EQ(dialogs().topDialog(), nullptr) << c.tree();
}

// ---- The table ----

TEST_F(TutorialTest, EveryStepNamesAnExistingScreen) {
  std::set<std::string> screens;
  for (const Module& module : registeredEntries<Module>()) screens.insert(normalizeModulePath(module.path));
  std::map<int, std::string> lineOf;
  for (const auto& [step, row] : tables()["Guide"].entries()) {
    lineOf[step.toint()] = row["type"].text();
    EXPECT_TRUE(screens.contains(row["screen"].text())) << step.text();
    for (const char* part : {"guidance", "textType"})
      if (!row[part].text().empty())
        EXPECT_NE(makeOverlay(row[part], row, [] {}), nullptr) << row[part].text();
    EXPECT_EQ(stepRow(row["returnPoint"].toint())["type"], row["type"]) << step.text();
  }
  std::set<std::string> ended;
  std::string line;
  for (const auto& [step, type] : lineOf) {
    if (type == line) continue;
    EXPECT_TRUE(ended.insert(type).second) << "another line lies between the steps of " << type;
    line = type;
  }
}

}  // namespace
}  // namespace club::guide
