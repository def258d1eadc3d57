// The club's grounds with the trial server.
#include "features/grounds/CourtBuildModel.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/guide/GuideModel.h"
#include "host/Stage.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "support/ToldOutside.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/grounds/Grounds.h"

namespace club {
namespace {

using namespace CourtBuildType;

struct GroundsTest : ClubTest {
  explicit GroundsTest(HostOptions options = {}) : ClubTest({.level = 30, .host = std::move(options)}) {
    club.player.set("leagueDiff", 1);
    logInAgain();
  }
  void enter() { open(Grounds); }
  void openShop() {
    enter();
    tap("Stadium");
    tap("Store");
  }
  void wait(double time) {  // in a single frame, which is faster
    c.host().runFrame(time);
    waitUntilIdle();
  }
  int level(const char* type) const { return buildingInfoOf(club)["list"][type]["lvl"].toint(); }
};

// "Ticket price: +5%" is 5% more money from a home match.
TEST_F(GroundsTest, BuildingsRaiseMatchIncomeByTheStatedPercentage) {
  enter();
  const Value levels = club.modeState("grounds")["list"], league = club.modeState("league");
  const auto income = [&] {
    ask(server, "league/index");
    league.set("sponsor", 1);
    Value match;
    for (double before = club.info["m"].num();; before = club.info["m"].num()) {  // until the next home match
      league.set("free", 4);
      planResult(club, 0, 0);
      EXPECT_EQ(ask(server, "league/start").refusal, "");
      match = ask(server, "match/match").val["settlement"];
      if (match["homeIncome"].num() == 0) continue;
      EXPECT_EQ(club.info["m"].num(), before + match["homeIncome"].num());
      return match;
    }
  };
  const double without = income()["homeIncome"].num();
  for (const auto& [type, share] : {std::pair{LightingBuild, "priceLighting"},
                                    {ScoreBoardBuild, "priceBoard"},
                                    {StoreBuild, "priceStore"}}) {
    levels.set(type, 5);
    enter();
    tap("Stadium");
    tap(type);
    const std::string told = c.text("current/worth");
    const double percent = Value(told.substr(told.find_first_of("0123456789"), 2)).num();
    EXPECT_GT(percent, 0) << told;
    const Value match = income();
    EXPECT_NEAR(match["homeIncome"].num() / without, 1 + percent / 100, 1e-4) << told;
    EXPECT_NEAR(match["homeDetail"][share].num(), match["homeIncome"].num() - without, 1)
        << "the page after the match says how much this building has earned";
    levels.set(type, 0);
    dialogs().closeScreenDialogs();
  }
}

// Grass weakens only visitors, weather both sides. The page must say so before the player pays.
TEST_F(GroundsTest, AnUpgradeTakesTimeUnlessThePlayerPaysDiamonds) {
  const double hadMoney = money(), hadDiamonds = diamonds();
  enter();
  tap("Stadium");
  tap("Audience");
  EXPECT_EQ(c.text("current/worth"), "Seats: 3000. Home income: +3%");
  EXPECT_EQ(c.text("next/worth"), "Seats: 7500. Home income: +7.5%");
  EXPECT_EQ(c.text("levelUpCondition"), "Requirement: Stadium reaches Lv.1");
  tap("btnLevelUp");
  EXPECT_EQ(money(), hadMoney - 1'050'000);
  EXPECT_EQ(level(AudienceBuild), 0);
  wait(secondsPerHour);
  EXPECT_EQ(c.text("coolingTime").substr(0, 5), "02:40");
  wait(3 * secondsPerHour);
  EXPECT_EQ(c.text("buildTitle"), "Seats Lv1");
  tap("btnClose");
  EXPECT_EQ(c.text("Audience/level"), "Lv.1") << "the stadium is back, and up to date";

  tap("Store");
  tap("btnLevelUp");
  EXPECT_EQ(c.text("cost"), "x180");
  tap("btnComplete");
  EXPECT_EQ(c.text("content"), "Finish building now for 180 diamonds?");
  tap("button1");
  EXPECT_EQ(diamonds(), hadDiamonds) << "the player has cancelled";
  tap("btnComplete");
  server.once("build/upgradeCompleted", {.fault = ConnectionFault::ReplyLost});
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(diamonds(), hadDiamonds - 180);
  EXPECT_EQ(level(StoreBuild), 1);
  EXPECT_EQ(c.text("normal/lvl"), "Lv1");
  tap("comfirm");
  EXPECT_EQ(c.text("buildTitle"), "Shop Lv1");
  tap("btnClose");
  tap("btnClose");

  tap("TechnologyHall");
  EXPECT_EQ(c.text("settings/1/title"), "Arena");
  tap("settings/1/btnWeather");
  EXPECT_EQ(c.text("title"), "Weather for the Arena");
  tap("choices/1/btnUse");
  EXPECT_EQ(c.text("settings/1/weather/title"), "Rain");
  const Value match = matchAgainst(club, clubOf(managers(1)[0]["pid"]), "ladder");
  applyGrassAndWeather(club, "Ladder", match);
  EXPECT_EQ(match["baseInfo"]["weatherTech"], "Rain");
  EXPECT_EQ(match["baseInfo"]["weatherTechLvl"], 1);
  EXPECT_EQ(match["baseInfo"]["grassTech"], "Common");
  EXPECT_EQ(match["baseInfo"]["grassTechLvl"], 0);
}

TEST_F(GroundsTest, TheLeagueLevelCountsBeforeThePlayerSignsASponsor) {
  ask(server, "league/index");
  EXPECT_EQ(ask(server, "build/upgrade", {{"type", StadiumBuild}}).refusal, "");
}

TEST_F(GroundsTest, AnUnavailableUpgradeShowsTheReason) {
  enter();
  tap("Stadium");
  EXPECT_TRUE(c.isVisible("(not yet)"));
  tap("btnLevelUp");
  EXPECT_EQ(c.toast(), "Reach League Lv.2 first.");
  tap("Lighting");
  EXPECT_FALSE(c.isVisible("(not yet)")) << "the stadium has reached the required level";
  tap("btnLevelUp");
  tap("btnClose");
  tap("Store");
  EXPECT_TRUE(c.isVisible("btnLevelUp")) << "the answer explains why not";
  tap("btnLevelUp");
  EXPECT_EQ(c.toast(), "Another building is under construction.");
  EXPECT_EQ(requestCount("build/upgrade"), 1);
}

TEST_F(GroundsTest, ADialogIsHiddenWhileItsSubdialogIsOpen) {
  enter();
  const std::vector<const char*> ways[] = {
      {"Stadium", "Store"}, {"Scouting", "btnPlayer", "btnExtra"}, {"TechnologyHall", "settings/0/btnGrass"}};
  for (const auto& way : ways) {
    tap(way[0]);
    for (size_t i = 1; i < way.size(); ++i) {
      const auto below = c.find(way[i]);
      tap(way[i]);
      EXPECT_FALSE(below->isVisible()) << way[i];
    }
    for (size_t i = way.size(); --i > 0;) {
      tap("btnClose");
      EXPECT_TRUE(c.isVisible(way[i])) << way[i];
    }
    tap("btnClose");
  }
}

TEST_F(GroundsTest, ABuildingAtItsHighestLevelCannotBeUpgraded) {
  buildingInfoOf(club);
  club.modeState("grounds")["list"].set(StoreBuild, 10);
  openShop();
  EXPECT_EQ(c.text("levelUpCondition"), "Highest level");
  EXPECT_EQ(c.text("levelUpText"), "Finished");
  EXPECT_TRUE(c.isVisible("maxArea"));
  EXPECT_FALSE(c.isVisible("next"));
  EXPECT_FALSE(c.isVisible("levelUpCost"));
}

TEST_F(GroundsTest, FinishingConstructionEarlyRequiresEnoughDiamonds) {
  club.info.set("d", 179);
  logInAgain();
  openShop();
  tap("btnLevelUp");
  tap("btnComplete");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 0);
  EXPECT_EQ(diamonds(), 179);
  EXPECT_TRUE(CourtBuildModel().isConstructing());
}

TEST_F(GroundsTest, BuildingLabelsShowConstructionAndAvailableUpgrades) {
  enter();
  EXPECT_TRUE(c.isVisible("Park/levelSign/(upgrade available)"));
  EXPECT_FALSE(c.isVisible("Scouting/levelSign")) << "the league is too low";
  EXPECT_FALSE(c.isVisible("Stadium/building"));
  tap("Stadium");
  tap("Store");
  tap("btnLevelUp");
  tap("btnClose");
  tap("btnClose");
  EXPECT_TRUE(c.isVisible("Stadium/building")) << "one of its buildings is under construction";
  EXPECT_EQ(c.text("Stadium/time").substr(0, 5), "02:59");
  EXPECT_TRUE(c.isVisible("Park/levelSign"));
  EXPECT_FALSE(c.isVisible("Park/levelSign/(upgrade available)")) << "the shop must be finished first";
  EXPECT_FALSE(c.isVisible("Park/building"));
}

TEST_F(GroundsTest, TheTechnologyHallShowsNoUpgradeSignDuringAnotherUpgrade) {
  club.player.set("leagueDiff", 2);
  logInAgain();
  enter();
  EXPECT_TRUE(c.isVisible("TechnologyHall/levelSign"));
  tap("Park");
  tap("btnLevelUp");
  tap("btnClose");
  EXPECT_FALSE(c.isVisible("TechnologyHall/levelSign"));
}

TEST_F(GroundsTest, TheWeatherDoesNotChangeIfTheServerRefusesTheRequest) {
  enter();
  tap("TechnologyHall");
  tap("settings/1/btnWeather");
  server.once("build/setMatchWeatherTech", {.code = 7});
  tap("choices/1/btnUse");
  tap("button2");
  EXPECT_EQ(CourtBuildModel().getGrassOrWeather("Ladder", "weather")["type"], SunShineBuild);
}

TEST_F(GroundsTest, AnUpgradeIsChargedOnlyOnceDespiteALostReply) {
  const double hadMoney = money(), hadDiamonds = diamonds();
  openShop();
  server.once("build/upgrade", {.fault = ConnectionFault::ReplyLost});
  tap("btnLevelUp");
  tap("button1");  // sends the request again
  EXPECT_EQ(money(), hadMoney - 875'000);
  server.once("build/upgradeCompleted", {.fault = ConnectionFault::ReplyLost});
  tap("btnComplete");
  tap("button2");
  tap("button1");
  EXPECT_EQ(diamonds(), hadDiamonds - 180);
  EXPECT_EQ(CourtBuildModel().getBuildingLevel(StoreBuild), 1);
  EXPECT_EQ(level(StoreBuild), 1);
}

TEST_F(GroundsTest, APaidUpgradeIsAppliedEvenIfTheScreenHasClosed) {
  const double hadDiamonds = diamonds();
  enter();
  tap("Park");
  tap("btnLevelUp");
  tap("btnComplete");
  server.replyDelay = [] { return 1; };
  c.tapNow("button2");
  c.seconds(0.5);
  change(Home);  // before the reply
  waitUntilIdle();
  EXPECT_EQ(diamonds(), hadDiamonds - 160);
  EXPECT_EQ(CourtBuildModel().getBuildingLevel(ParkingBuild), 1);
}

TEST_F(GroundsTest, TheGroundsAreReloadedOnlyOnceWhenAnUpgradeFinishes) {
  enter();
  tap("Park");
  tap("btnLevelUp");
  tap("btnClose");
  EXPECT_TRUE(c.isVisible("Park/building"));
  EXPECT_FALSE(c.isVisible("Scouting/building"));
  const int before = requestCount("build/info");
  const Value late = buildingInfoOf(club);  // an old reply
  late.set("cd", Value::record());
  server.once("build/info", {.val = late});
  wait(3 * secondsPerHour);
  EXPECT_EQ(requestCount("build/info"), before + 1);
  EXPECT_EQ(c.text("normal/lvl"), "Lv1");
  tap("comfirm");
  EXPECT_EQ(c.text("Park/level"), "1");
  EXPECT_FALSE(c.isVisible("Park/building"));
  c.seconds(5);
  EXPECT_EQ(requestCount("build/info"), before + 1);
}

TEST_F(GroundsTest, AnUpgradeIsNotFinishedUntilTheServerConfirmsIt) {
  enter();
  tap("Park");
  tap("btnLevelUp");
  tap("btnClose");
  const int before = requestCount("build/info");
  server.once("build/info", {.val = "Not now.", .code = 7});
  wait(3 * secondsPerHour);
  EXPECT_EQ(requestCount("build/info"), before + 1);
  EXPECT_TRUE(c.isVisible("Park/building"));
  EXPECT_EQ(CourtBuildModel().getBuildingLevel(ParkingBuild), 0);
  c.seconds(11);
  EXPECT_EQ(requestCount("build/info"), before + 2);
  EXPECT_EQ(CourtBuildModel().getBuildingLevel(ParkingBuild), 1);
}

TEST_F(GroundsTest, AnUpgradeThatFinishesDuringPaymentIsAnnouncedOnce) {
  openShop();
  tap("btnLevelUp");
  wait(CourtBuildModel().getConstructionTimeLeftFor(StoreBuild) - 3);  // ready before the reply arrives
  server.replyDelay = [this] { return server.last().path == "build/upgradeCompleted" ? 4 : 0; };
  tap("btnComplete");
  tap("button2");
  EXPECT_EQ(c.text("normal/lvl"), "Lv1");
  tap("comfirm");
  EXPECT_FALSE(c.has("comfirm")) << c.tree();
}

// The server may still list a finished building with no remaining time.
TEST_F(GroundsTest, AFinishedUpgradeIsNotAppliedTwice) {
  for (const double left : {0, -5}) {
    const Value known = buildingInfoOf(club);
    known["list"].set(CourtBuildType::ParkingBuild, {{"lvl", 1}});
    known.set("cd", {{"type", CourtBuildType::ParkingBuild}, {"lastTime", left}});
    server.on("build/info", {.val = known});
    open(Home);
    open(Grounds);
    c.seconds(2);
    EXPECT_EQ(c.text("Park/level"), "1") << left;
    EXPECT_FALSE(stage().root().find("comfirm")) << "a notice of a level that was never reached";
  }
}

TEST_F(GroundsTest, NoDiamondsAreChargedIfAnUpgradeFinishesBeforeThePlayerConfirms) {
  openShop();
  tap("btnLevelUp");
  const double had = diamonds();
  tap("btnComplete");
  ASSERT_TRUE(c.isVisible("button2"));
  wait(4 * secondsPerHour);
  tap("button2");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 0);
  EXPECT_EQ(diamonds(), had);
  EXPECT_EQ(CourtBuildModel().getBuildingLevel(StoreBuild), 1);
}

TEST_F(GroundsTest, FinishingAnUpgradeEarlyRequiresConfirmation) {
  club.player.set("leagueDiff", 9);
  logInAgain();
  enter();
  tap("TechnologyHall");
  tap("menu/grass");
  tap("technologies/0");
  tap("btnLevelUp");
  tap("btnComplete");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 0) << c.tree();
  tap("button2");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 1);
  open(Home);
  enter();
  tap("Park");
  tap("btnLevelUp");
  tap("btnComplete");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 1);
  tap("button2");
  EXPECT_EQ(requestCount("build/upgradeCompleted"), 2);
}

TEST_F(GroundsTest, ALockedTechnologyCannotBeUsed) {
  enter();
  tap("TechnologyHall");
  tap("menu/grass");
  EXPECT_FALSE(c.isVisible("technologies/0/lock"));
  EXPECT_EQ(c.text("technologies/1/lockText"), "Unlocks at League Lv.2");
  tap("technologies/1");
  EXPECT_FALSE(stage().root().find("btnLevelUp")) << c.tree();
  tap("technologies/0");
  EXPECT_EQ(c.text("current/effect/amount"), " -1%");
  EXPECT_EQ(c.text("next/level"), "Lv2");
  tap("btnClose");
  tap("menu/court");
  tap("settings/0/btnGrass");
  EXPECT_TRUE(c.isVisible("choices/0/use"));
  EXPECT_TRUE(c.isVisible("choices/1/btnUse"));
  EXPECT_FALSE(c.isVisible("choices/2/btnUse"));
}

TEST_F(GroundsTest, ThePlayerIsToldWhichTeamsPitchAndWeatherApplyInAMatch) {
  const Value theirs = {
      {"matchSet",
       {{"Arena",
         {{"grass", {{"type", "Mixed"}, {"lvl", 4}}}, {"weather", {{"type", "Fog"}, {"lvl", 2}}}}}}}};
  struct {
    bool isHome, isNeutral;
    const char *desc, *grass, *weather;
  } const cases[] = {
      {false, false, "Away match: your opponent's pitch and weather apply.", "Mixed grass Lv.4", "Fog Lv.2"},
      {true, false, "Home match: your pitch and weather apply.", "Mixed grass Lv.4", "Fog Lv.2"},
      {false, true, "Neutral ground: no pitch or weather effects.", "Common grass", "Sunshine"}};
  for (const auto& match : cases) {
    open(MatchCourt, theirs, match.isHome, match.isNeutral);
    EXPECT_EQ(c.text("desc"), match.desc);
    EXPECT_EQ(c.text("grass/use"), match.grass);
    EXPECT_EQ(c.text("weather/use"), match.weather);
    tap("btnClose");
  }
}

struct Publisher {
  ToldOutside told;
  Publisher() { told.answers.set(native::HasReyunSDK, true); }
};
struct GroundsReports : Publisher, GroundsTest {
  GroundsReports() : GroundsTest(told.by({.flags = {"lang_orv"}})) {}
};

TEST_F(GroundsReports, AnalyticsReportsIncludeSpentDiamondsButNotSpentMoney) {
  openShop();
  tap("btnLevelUp");
  tap("btnComplete");
  tap("button2");
  EXPECT_THAT(told.lines(native::Reyun_Economy), testing::ElementsAre("Reyun_Economy 1 1 180"));
}

struct GroundsTutorial : GroundsTest {
  GroundsTutorial() : GroundsTest({.flags = {"guideOpen", "lang_kr"}}) {
    club.player.set("guide", {{"main", 9999}});
    logInAgain();
  }
  void follow(const char* name) {
    tap(name);
    c.seconds(1);  // new steps ignore touches briefly
  }
};

TEST_F(GroundsTutorial, GuidesThePlayerThroughBuildingAShop) {
  enter();
  c.seconds(1);
  follow("C1/btnContinue");
  change(Home);
  waitUntilIdle();
  EXPECT_FALSE(isGuideRunning()) << "the home screen doesn't wait for the tutorial";
  enter();
  for (const char* step :
       {"C1/btnContinue", "Stadium", "Store", "btnLevelUp", "btnComplete", "button2", "comfirm"})
    follow(step);
  EXPECT_EQ(level(StoreBuild), 1);
  while (dialogs().topDialog()) {
    c.back();
    c.seconds(1);
  }
  EXPECT_TRUE(c.isVisible("C3/btnContinue"));
  EXPECT_FALSE(isGuideInProgress("court"));
}

// Grass weakens only visitors, weather both sides.
TEST_F(GroundsTest, GrassAndWeatherDescriptionsSayWhichTeamsAreWeakened) {
  enter();
  tap("TechnologyHall");
  for (const auto& [page, whom] : {std::pair{"menu/grass", "visitors"}, {"menu/weather", "both teams"}}) {
    tap(page);
    tap("technologies/0");
    EXPECT_NE(c.text("matchDesc").find(whom), std::string::npos) << c.text("matchDesc");
    tap("btnClose");
  }
}

}  // namespace
}  // namespace club
