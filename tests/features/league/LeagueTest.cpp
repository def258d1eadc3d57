// The league without matches on screen. The server sets the results.
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/league/League.h"
#include "features/league/Play.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/requests/Shared.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"
#include "support/StandsOut.h"
#include "tessel/Dialogs.h"
#include "tessel/control/ScrollList.h"
#include "trial/Matches.h"

namespace club::league {
namespace {

struct LeagueTest : ClubTest {
  const Value season = club.modeState("league");

  LeagueTest() {
    open(Home);
    dialogs().closeScreenDialogs();
  }

  void useMatchesToday(int vip, int bought) {
    const Value counts = today(club, "league");
    counts.set("vip", vip);
    counts.set("bought", bought);
  }
  void enter() {
    go(EnterLeague);
    waitUntilIdle();
  }
  void sign(int offer) {
    enter();
    for (const char* page : {"level", "rivals"}) {
      c.seconds(1);
      tap(std::string(page) + "/clickArea");
    }
    tap("group" + std::to_string(offer) + "/confirmBtn");
    c.seconds(1);
    waitUntilIdle();
  }
  // Closes all messages about new income.
  void readOn() {
    for (int i = 0; i < 20 && dialogs().topDialog(); ++i) {
      for (const char* way : {"touchMask", "rewardBtn"})
        if (c.has(way)) c.tapNow(way);
      c.back();
      c.seconds(1);
    }
  }
  void play(int goals, int against) {
    planResult(club, goals, against);
    season.set("free", 4);
    tap("startBtn");
    c.seconds(1);
    waitUntilIdle();
  }
};

TEST_F(LeagueTest, WinningTheLeagueEarnsThePrizeAndPromotion) {
  const double before = money();
  sign(2);  // the sponsor who pays for each win
  EXPECT_EQ(money(), before);
  EXPECT_EQ(c.text("nextMatch/title"), trans("league_leagueLevelAndTurn", season["level"], 1)) << c.tree();
  for (int round = 1; round <= 14; ++round) {
    ASSERT_TRUE(c.isVisible("startBtn")) << "round " << round << c.tree();
    play(3, 0);
    if (round < 14) readOn();
  }
  EXPECT_EQ(requestCount("league/schedule"), 1) << "results come with the matches";
  EXPECT_EQ(requestCount("league/reward"), 0) << "first he reads what the match has brought";
  readOn();
  EXPECT_EQ(requestCount("league/reward"), 1);
  const Value level = tables().row("League", season["level"]);
  EXPECT_EQ(money(), before + season["income"].num() + level["rank1Income"].num());
  EXPECT_EQ(League().standings()[0]["score"], 42) << "three points for each of 14 wins";

  EXPECT_EQ(c.text("startBtnText"), "New Season") << c.tree();
  EXPECT_FALSE(c.isVisible("nextMatch"));
  const int played = season["level"].toint();
  tap("startBtn");
  EXPECT_EQ(season["level"], played + 1);
  EXPECT_EQ(c.text("level/title"), trans("league_welcomeIn", played + 1)) << c.tree();
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.has("clickArea")) << "he needn't decide at once";
  tap("startBtn");
  EXPECT_TRUE(c.has("clickArea")) << "there is no match without a sponsor";
  EXPECT_EQ(requestCount("league/start"), 14);
}

TEST_F(LeagueTest, NoMatchStartsIfTheServerRefusesIt) {
  sign(1);
  readOn();
  server.once("league/start", {.val = "Closed for an hour.", .code = 1});
  tap("startBtn");
  tap("button2");  // closes the error message
  EXPECT_EQ(requestCount("match/match"), 0);
  EXPECT_TRUE(c.isVisible("startBtn"));
}

TEST_F(LeagueTest, TheSeasonPrizeIsPaidBeforeTheNextSeasonStarts) {
  sign(2);
  season.set("round", 14);
  season.set("isFinal", 1);
  server.once("league/reward", {.val = "Closed for an hour.", .code = 1});
  const double before = money();
  enter();
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  EXPECT_EQ(money(), before);
  tap("startBtn");
  readOn();
  EXPECT_EQ(money(), before + tables().row("League", season["level"])["rank1Income"].num());
  EXPECT_EQ(requestCount("league/newSeason"), 0);
  tap("startBtn");
  EXPECT_EQ(requestCount("league/newSeason"), 1);
}

TEST_F(LeagueTest, LeavingTheLeagueDelaysTheSeasonPrizeUntilThePlayerReturns) {
  sign(2);
  season.set("round", 13);
  enter();
  play(3, 0);
  change(Home);
  c.seconds(1);
  EXPECT_FALSE(c.has("LeaguePlayerReward")) << "the prize must not appear on the home screen";
  enter();
  EXPECT_EQ(requestCount("league/reward"), 1);
}

TEST_F(LeagueTest, ANewSeasonLoadsItsOwnFixtures) {
  sign(2);
  EXPECT_EQ(requestCount("league/schedule"), 1);
  season.set("isFinal", 2);
  enter();
  server.once("league/newSeason", {.val = Value::record()});  // at the same level
  tap("startBtn");
  EXPECT_EQ(requestCount("league/schedule"), 2);
  season.add("level", 1);  // started on another phone
  enter();
  EXPECT_EQ(requestCount("league/schedule"), 3);
}

TEST_F(LeagueTest, LeagueIncomeIsPaidOnlyOnceDespiteLostReplies) {
  const double before = money();
  server.once("league/enter", {.fault = ConnectionFault::ReplyLost});
  sign(1);
  tap("button1");  // sends the request again
  c.seconds(1);
  const double fee = tables()["SponsorLvl"][season["level"].text()]["1"]["reward"].num();
  EXPECT_TRUE(c.has("rewardBox")) << c.tree();
  readOn();
  EXPECT_EQ(money(), before + fee);

  // The league's reply fails after a match. The account has the income, and the next visit shows it.
  server.once("league/index", {.val = "Closed for an hour.", .code = 1});
  play(1, 0);
  EXPECT_EQ(money(), before + season["income"].num());
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  EXPECT_FALSE(c.has("nowRank"));
  enter();
  c.seconds(1);
  EXPECT_EQ(c.text("preRank"), "0") << c.tree();
  EXPECT_TRUE(c.isVisible("firstRankObj"));
  readOn();
  EXPECT_EQ(money(), before + season["income"].num());
  enter();
  EXPECT_FALSE(c.has("nowRank")) << "the result must be shown only once";
}

TEST_F(LeagueTest, IfTheServerRefusesASponsorThePlayerCanSignAnother) {
  server.once("league/sponsor", {.val = "Not today.", .code = 1});
  sign(1);
  const auto& otherSponsor = static_cast<VmButton&>(*c.find("group2/confirmBtn"));
  EXPECT_FALSE(otherSponsor.accepts(View::Click));
  tap("button2");
  EXPECT_FALSE(c.isVisible("group1/confirmMark"));
  EXPECT_EQ(requestCount("league/enter"), 0);
  tap("group2/confirmBtn");
  c.tap("infoBar/btnBack");  // too late
  c.seconds(1);
  EXPECT_EQ(c.toast(), "You signed a deal with " + League().sponsor()["sponsor"].text() + ".");
  EXPECT_EQ(requestCount("league/sponsor"), 2);
  EXPECT_TRUE(c.has("startBtn")) << c.tree();
}

TEST_F(LeagueTest, ThePlayerGetsFreeMatchesOverTimeAndCanBuyMore) {
  sign(2);
  season.set("free", 0);
  season.set("next", server.now() + 1'830);
  enter();
  EXPECT_EQ(c.text("freeTimes"), "Free matches left: <color=#7BFD11>0</color>/4");
  EXPECT_EQ(c.text("needTime").substr(0, 21), "Next free match in 30") << c.tree();

  const double diamonds = PlayerInfoModel().getDiamond();
  tap("startBtn");
  EXPECT_EQ(c.text("tip"), "Extra league matches you can buy today: <color=#A2FF11>3/</color>3") << c.tree();
  c.host().runFrame(1'900);  // long enough for another free match
  tap("confirmBtn");
  EXPECT_EQ(c.text("freeTimes"), "Free matches left: <color=#7BFD11>2</color>/4");
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds - 20);
  EXPECT_EQ(club.info["d"].num(), diamonds - 20);

  c.host().runFrame(6 * secondsPerHour);
  waitUntilIdle();
  EXPECT_EQ(c.text("freeTimes"), "Free matches left: <color=#7BFD11>3</color>/4");
  c.host().runFrame(12 * secondsPerHour);
  waitUntilIdle();
  EXPECT_EQ(c.text("freeTimes"), "Free matches left: <color=#7BFD11>4</color>/4");
  EXPECT_FALSE(c.isVisible("needTime"));
}

TEST_F(LeagueTest, ExtraMatchesCostDiamondsUnlessThePlayersVipLevelIncludesThem) {
  sign(2);
  season.set("free", 0);
  season.set("next", server.now() + secondsPerHour);
  club.info.set("d", 39);
  useMatchesToday(0, 1);
  logInAgain();
  enter();
  tap("startBtn");
  EXPECT_EQ(c.text("price"), "x40") << c.tree();
  tap("confirmBtn");
  EXPECT_EQ(requestCount("league/buy"), 0) << "a diamond is missing";
  dialogs().closeScreenDialogs();

  club.info.set("vip", {{"lvl", 11}});
  logInAgain();
  enter();
  planResult(club, 1, 0);
  tap("startBtn");
  EXPECT_EQ(requestCount("league/start"), 1);
}

TEST_F(LeagueTest, AnOpenPurchaseDialogShowsTheNewPriceWhenANewDayBegins) {
  sign(2);
  season.set("free", 0);
  season.set("next", server.now() + 6 * secondsPerHour);
  club.info.set("vip", {{"lvl", 2}});
  useMatchesToday(1, 2);
  logInAgain();
  enter();
  EXPECT_EQ(c.text("vipTimes"), "VIP matches left: <color=#7BFD11>0</color>/1") << c.tree();
  tap("startBtn");
  const std::string yesterday = c.text("price");
  c.host().time.unixTime += secondsPerDay;
  launch([]() -> Task<> { co_await req::mail().asQuery(); });  // any reply announces the new day
  waitUntilIdle();
  EXPECT_EQ(c.text("vipTimes"), "VIP matches left: <color=#7BFD11>1</color>/1") << c.tree();
  EXPECT_NE(c.text("price"), yesterday);
}

// A player without more purchases sees the next VIP level with more, if there is one.
TEST_F(LeagueTest, APlayerWithNoMatchesLeftIsOfferedAVipLevelThatAllowsMore) {
  sign(2);
  for (const auto& [vip, bought, hasMore] : {std::tuple{6, 3, true}, {10, 4, true}, {11, 5, false}}) {
    season.set("free", 0);
    season.set("next", server.now() + secondsPerHour);
    club.info.set("vip", {{"lvl", vip}});
    useMatchesToday(100, bought);
    logInAgain();
    enter();
    tap("startBtn");
    EXPECT_EQ(c.has("button2"), hasMore) << vip << c.tree();
    if (!hasMore) EXPECT_EQ(c.toast(), "You have no matches left today.");
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
  EXPECT_EQ(requestCount("league/start"), 0);
}

TEST_F(LeagueTest, ANewVipLevelImmediatelyAllowsMoreMatches) {
  sign(2);
  season.set("free", 0);
  season.set("next", server.now() + secondsPerHour);
  club.info.set("vip", {{"lvl", 6}, {"d", tables()["VIP"][7]["cumDiamond"].num() - 60}});
  useMatchesToday(100, 3);
  logInAgain();
  enter();
  tap("startBtn");
  tap("button2");
  EXPECT_TRUE(c.isVisible("vipPages/6/privilege")) << "level 7\n" << c.tree();
  tap("switchBtn");
  tap("chargeContent/0/btnArea");
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  const double had = diamonds();
  tap("startBtn");
  EXPECT_EQ(c.text("price"), "x120") << c.tree();
  tap("confirmBtn");
  EXPECT_EQ(diamonds(), had - 120);
  planResult(club, 1, 0);
  tap("startBtn");
  EXPECT_EQ(requestCount("league/start"), 1);
}

TEST_F(LeagueTest, TheLeagueScreenShowsTheFixturesTheTableAndTheTopScorers) {
  sign(2);
  play(2, 1);
  EXPECT_EQ(c.text("rankBar/nowRank"), Value(League().position() + 1).text()) << c.tree();
  const Value first = League().rounds()[0];
  const auto mine = std::ranges::find_if(first.elements(), [&](const Value& fixture) {
    return findClub(sidesOf(fixture).home.club).isOurs || findClub(sidesOf(fixture).away.club).isOurs;
  });
  const bool isHome = findClub(sidesOf(*mine).home.club).isOurs;
  EXPECT_EQ(c.isVisible("homeBar"), isHome);
  readOn();
  const std::string fixture = "rounds/0/content/" + std::to_string(mine - first.elements().begin());
  static_cast<ScrollList&>(*c.find("rounds")).scrollToCellImmediate(0);
  waitUntilIdle();
  EXPECT_EQ(c.text(fixture + (isHome ? "/home/name" : "/away/name")), "Harbour Town") << c.tree();
  EXPECT_EQ(c.text(fixture + "/score"), isHome ? "2:1" : "1:2");

  const std::string row =
      "statistics/content/" + League().standingOf(PlayerInfoModel().getID()).record["pos"].text();
  EXPECT_EQ(c.text(row + "/club"), "Harbour Town");
  EXPECT_EQ(c.text(row + "/played"), "1");
  EXPECT_EQ(standsOut(c, "statistics/content", "club"), "Harbour Town");
  tap("leftBtn");  // moves the right page to the centre
  c.seconds(0.4);
  EXPECT_EQ(c.find("statistics")->position.x, 0);
  tap("shootBtn");
  EXPECT_EQ(lastRequest("league/board")["type"], "shoot");
  EXPECT_NE(c.text("statistics/content/0/player"), "") << c.tree();

  tap("rankBtn");
  EXPECT_TRUE(c.has("myRank")) << c.tree();
  const std::string own = "clubs/" + std::to_string(Value(c.text("myRank")).toint() - 1);
  static_cast<ScrollList&>(*c.find("clubs")).scrollToCellImmediate(Value(c.text("myRank")).toint() - 1);
  waitUntilIdle();
  EXPECT_EQ(c.text(own + "/name"), "Harbour Town") << c.tree();
  EXPECT_TRUE(c.isVisible(own + "/lightGroup"));
  EXPECT_FALSE(c.isVisible("lastSeasonInfoArea"));
  c.back();
  waitUntilIdle();
  tap("seasonInfoBtn");
  EXPECT_EQ(c.text("sponsorInfo/terms"), "Paid for each win") << c.tree();
  EXPECT_TRUE(c.isVisible("rewardArea/bar" + Value(League().position() + 1).text() + "/lightGroup"));
}

TEST_F(LeagueTest, AfterAHomeMatchThePlayerSeesTheIncomeFromHisBuildings) {
  const Value pcid = club.player["cards"][0]["pcid"];
  sign(2);
  play(1, 0);
  readOn();
  const Value detail = {{"capacityAudience", 12'000},
                        {"rateParking", {{"rate", 0.5}, {"wave", 0.955}}},
                        {"priceLighting", "15500"},
                        {"priceBoard", 12'000},
                        {"priceStore", 13'000}};
  const Value settlement = {{"winGoals", 0},
                            {"homeIncome", "120000"},
                            {"sponserMoney", 0},
                            {"leaguePreRanking", 0},
                            {"buildsLvl", {{"Parking", {{"lvl", 3}}}}},
                            {"homeDetail", detail},
                            {"freeAdvance", Value::list({{{"pcid", pcid}, {"freeAdvance", 2}}})}};
  server.once("match/match", {.val = {{"matchType", "league"}, {"settlement", settlement}}});
  const double before = PlayerInfoModel().getMoney();
  tap("startBtn");
  c.seconds(1);
  EXPECT_EQ(PlayerInfoModel().getMoney(), before + 120'000);
  EXPECT_EQ(CardModel::owned(pcid).getFreeTrainings(), 2);
  EXPECT_FALSE(c.isVisible("rankBar"));
  EXPECT_FALSE(c.isVisible("sponsorBar"));
  EXPECT_EQ(c.text("parking/level"), "Lv3");
  EXPECT_EQ(c.text("audience/detail"), "12000 seats");
  EXPECT_EQ(c.text("parking/detail"), "Attendance: 47.75%");
  EXPECT_EQ(c.text("lighting/detail"), "Ticket income: +16K");
  EXPECT_EQ(c.text("scoreBoard/detail"), "Ticket income: +12K");
  EXPECT_EQ(c.text("store/detail"), "Shop income: +13K");
  const size_t rowCount = c.find("homeBar")->children().size();
  scenes().curSceneInfo()->dialogs.back().ctrl->redraw();
  EXPECT_EQ(c.find("homeBar")->children().size(), rowCount) << "as after another dialog has hidden this one";
  c.back();
  c.seconds(1);
  const CardModel card = CardModel::owned(pcid);
  EXPECT_EQ(c.text("players/" + card.getCid().text() + "/playerLevel"), std::to_string(card.getLevel()));
  readOn();

  const Value nothing = {{"winGoals", -1}, {"leaguePreRanking", League().position()}};
  server.once("match/match", {.val = {{"matchType", "league"}, {"settlement", nothing}}});
  tap("startBtn");
  c.seconds(1);
  EXPECT_EQ(requestCount("match/match"), 3);
  EXPECT_FALSE(dialogs().topDialog()) << "there is nothing to tell" << c.tree();
  nothing.set("leaguePreRanking", League().position() + 1);
  server.once("match/match", {.val = {{"matchType", "league"}, {"settlement", nothing}}});
  tap("startBtn");
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("rankBar")) << "the club has risen in the table" << c.tree();
}

TEST_F(LeagueTest, ReopeningTheLeagueRemovesItsOldScreenFromTheBackStack) {
  sign(1);
  readOn();
  const std::string league = scenes().curSceneInfo()->path;
  open(Rankings);
  enter();
  readOn();
  EXPECT_EQ(scenes().curSceneInfo()->path, league);
  c.seconds(1);
  c.back();
  c.seconds(1);
  EXPECT_EQ(scenes().curSceneInfo()->path, Rankings.path);
  EXPECT_EQ(scenes().getLastCtrlPath(), Home.path);
}

TEST_F(LeagueTest, OnlyTheTopThreeClubsReceiveATrophy) {
  for (const int index : {2, 3}) {
    open(SeasonReward, Value{{"pos", index}, {"contents", {{"m", 1}}}});
    EXPECT_EQ(c.isVisible("trophy"), index < 3) << c.tree();
    EXPECT_EQ(c.isVisible("otherRankIcon"), index == 3);
    dialogs().closeScreenDialogs();
  }
}

TEST_F(LeagueTest, AMatchAlsoGrantsEventRewards) {
  sign(2);
  const double had = PlayerInfoModel().getMoney();
  server.once("match/match",
              {.val = {{"matchType", "league"}, {"settlement", {{"exchangeReward", {{"m", 700}}}}}}});
  play(0, 0);
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 700);
}

}  // namespace
}  // namespace club::league
