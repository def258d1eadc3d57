// The screens of the arena with the trial server.
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/arena/Arena.h"
#include "features/arena/Fixture.h"
#include "features/arena/Grade.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardFace.h"
#include "game/card/CardModel.h"
#include "host/Pointer.h"
#include "rules/AccountConstants.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "support/StandsOut.h"
#include "tessel/control/ButtonGroup.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/arena/Arena.h"

namespace club::arena {
namespace {

struct ArenaTest : ClubTest {
  ArenaTest() {
    open(Home);
    open(club::Arena);
  }
  void wait(double minutes) {
    c.host().runFrame(60 * minutes);
    waitUntilIdle();
  }
  void signUp(const std::string& zone = "silver") {
    tap(zone + "/btnState");
    tap("button2");
  }
  void enterSeason() {
    signUp();
    wait(1);
  }
  // Plays all matches of a season. The player's matches end with this score.
  void playSeason(int goals, int against) {
    enterSeason();
    for (int match = 0; match < 13; ++match) planResult(club, goals, against);
    wait(14);
    arenaStateOf(club)["season"].set("read", 1);  // the player has seen the draw
    open(club::Arena);
  }
  // Returns the displayed medals, and compares them with the server's account.
  double medals() const {
    EXPECT_EQ(balanceOf("silverM"), arenaStateOf(club)["medals"]["silverM"].num());
    return balanceOf("silverM");
  }
  void own(double silver) {
    arenaStateOf(club)["medals"].set("silverM", silver);
    open(club::Arena);
  }
};

TEST_F(ArenaTest, AClubCanEnterOnlyOneTournamentAtATime) {
  for (const Zone& zone : zones) {
    EXPECT_EQ(c.text(std::string(zone.key) + "/stateText"), "Sign Up");
    EXPECT_EQ(c.text(std::string(zone.key) + "/gradeOrder"), "Newbie Squad Lv.1 (starting grade)");
    EXPECT_FALSE(c.isVisible(std::string(zone.key) + "/board"));
  }
  signUp("gold");
  EXPECT_EQ(c.text("gold/stateText"), "Withdraw");
  EXPECT_TRUE(c.isVisible("gold/board"));
  EXPECT_FALSE(c.isVisible("silver/board"));
  tap("silver/btnState");
  EXPECT_EQ(c.toast(), "You are already in another tournament.");
  tap("platinum/btnStage");
  EXPECT_TRUE(c.isVisible("platinum/board"));
  EXPECT_FALSE(c.isVisible("gold/board"));

  tap("gold/btnState");
  EXPECT_EQ(c.text("content"), "Withdraw from the Gold Warzone? You can sign up again until the draw.");
  tap("button2");
  EXPECT_EQ(c.text("gold/stateText"), "Sign Up");
  wait(2);
  EXPECT_FALSE(Season().isInGroup());
}

TEST_F(ArenaTest, TheBackKeyReturnsFromTheSeasonToTheArenaAndThenHome) {
  enterSeason();
  tap("silver/btnState");
  tap("btnConfirm");
  c.back();  // the same as `btnConfirm` on this page
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Schedule.path);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, club::Arena.path);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

TEST_F(ArenaTest, TheBackKeyLeavesTheArenaEvenIfTheServerIsBusy) {
  enterSeason();
  open(Schedule, "silver");
  server.on("arena/info", {.val = "busy", .code = 9});
  c.back();
  waitUntilIdle();
  tap("button2");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

TEST_F(ArenaTest, ReturningToTheScheduleDoesNotReopenAClosedMatchList) {
  enterSeason();
  arenaStateOf(club)["season"].set("read", 1);  // the player has seen the draw
  open(club::Arena);
  tap("silver/btnState");
  EXPECT_EQ(c.text("matches/0/team/score"), "VS") << c.tree();
  tap("btnClose");
  tap("btnSchedule");
  EXPECT_TRUE(c.isVisible("rounds/0")) << "the group stage is being played";
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Schedule.path);
  EXPECT_EQ(scenes().getTopCtrl(), scenes().curSceneInfo()->ctrl) << "no dialog may cover the screen";
}

TEST_F(ArenaTest, GroupAndKnockoutPagesShowResultsAndUpcomingMatches) {
  enterSeason();
  open(Competition, "groups", "silver");
  EXPECT_EQ(c.text("rounds/0/first/score"), "VS") << c.tree();
  EXPECT_EQ(c.text("table/3/num"), "0");
  tap("knockout");
  EXPECT_EQ(c.text("round1/teams/1/bar2/name"), "D2");
  EXPECT_EQ(requestCount("arena/getArenaOutScheduleBoard"), 1);
  tap("matches");
  EXPECT_TRUE(c.isVisible("waitProcess"));
  EXPECT_EQ(requestCount("arena/getArenaOutScheduleBoard"), 1) << "both pages use the same data";
  tap("btnRule");
  EXPECT_EQ(c.text("contentTitle"), "How Ties Are Decided");
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("waitProcess")) << "the page stays the same";

  for (int match = 0; match < 13; ++match) planResult(club, 2, 0);
  wait(13);
  open(Competition, "groups", "silver");
  EXPECT_EQ(c.text("table/0/name"), club.info["name"].text());
  EXPECT_EQ(c.text("table/0/score"), "18");
  const std::string group = c.text("dropDown/selected"), other = group == "Group H" ? "0" : "7";
  tap("dropDown/btnOpen");
  tap("dropDown/entries/" + other);
  EXPECT_NE(c.text("dropDown/selected"), group);
  EXPECT_NE(c.text("table/0/name"), club.info["name"].text());
  tap("table/0/btnCheck");
  EXPECT_EQ(c.text("title"), "Manager Profile") << c.tree();
  c.back();
  waitUntilIdle();
  tap("knockout");
  EXPECT_EQ(c.text("round4/teams/0/bar1/firstScore").empty(), false);
  EXPECT_FALSE(c.isVisible("round4/teams/0/bar1/firstH")) << "on neutral ground";
}

TEST_F(ArenaTest, ManagersOnOtherServersCannotBeMessaged) {
  const Value here = {{"id", managerPid(1)}, {"sid", club.info["sid"]}},
              abroad = {{"id", managerPid(2)}, {"sid", "9"}};
  server.on("arena/getArenaGroupScoreAndSchedule",
            {.val = {{"scores", Value::list({Value::list({here, abroad})})}}});
  open(Competition, "groups", "silver");
  tap("table/0/btnCheck");
  EXPECT_TRUE(c.isVisible("btnPrivateChat"));
  c.back();
  waitUntilIdle();
  tap("table/1/btnCheck");
  EXPECT_EQ(lastRequest("arena/viewTeam")["sid"], "9");
  EXPECT_FALSE(c.isVisible("btnPrivateChat"));
}

TEST_F(ArenaTest, ResultsOfAnExpiredSeasonCannotBeOpened) {
  enterSeason();
  const Value info = ask(server, "arena/info").val.clone();
  info["arena"].set("valid", false);
  server.on("arena/info", {.val = info});
  open(club::Arena);
  tap("silver/btnState");
  EXPECT_EQ(scenes().curSceneInfo()->path, Schedule.path) << "must open the schedule and not the draw";
  tap("btnClose");
  for (const char* button : {"btnSchedule", "btnReward"}) {
    tap(button);
    EXPECT_EQ(c.toast(), "This season's results are no longer available.");
    EXPECT_EQ(scenes().curSceneInfo()->path, Schedule.path);
    c.seconds(3);
  }
}

TEST_F(ArenaTest, EachSeasonHasItsOwnSchedule) {
  enterSeason();
  open(Competition, "groups", "silver");
  const std::string first = c.text("rounds/0/groupTime");
  arenaStateOf(club)["season"].clear();
  open(club::Arena);
  enterSeason();
  open(Competition, "groups", "silver");
  EXPECT_NE(c.text("rounds/0/groupTime"), first);
}

TEST_F(ArenaTest, SeasonRewardsArePaidOnlyOnceDespiteALostReply) {
  own(40);
  arenaStateOf(club)["zones"]["silver"].set("score", 20);
  playSeason(0, 1);
  const double score = Season().recordIn(zones[0]).score();
  tap("silver/btnState");
  EXPECT_EQ(c.text("rank"), "Eliminated (4th)");
  server.once("arena/arenaReceiveReward", {.fault = ConnectionFault::ReplyLost});
  tap("rewardArea/btnReward");
  tap("button1");  // sends the request again
  const double won = medals() - 40;
  EXPECT_EQ("x" + Value(won).text(), c.text("medelText"));
  const std::string grade = "(" + gradeForScore(score - 2).name() + ")";
  EXPECT_EQ(c.text("gradeText"), grade);
  c.back();
  waitUntilIdle();
  tap("silver/btnState");
  EXPECT_EQ(c.text("gradeText"), grade) << "the server still keeps the old one";
  tap("rewardArea/btnReward");
  EXPECT_EQ(Season().recordIn(zones[0]).score(), score - 2);
  EXPECT_EQ(medals(), 40 + won);
}

TEST_F(ArenaTest, AClubCannotFallBelowTheLowestGrade) {
  arenaStateOf(club)["zones"]["silver"].set("score", 1);
  playSeason(0, 1);
  tap("silver/btnState");
  tap("rewardArea/btnReward");
  EXPECT_EQ(c.text("gradeText"), "(Newbie Squad Lv.1)");
  tap("rewardArea/btnReward");  // no dialog covers the button
  EXPECT_EQ(Season().recordIn(zones[0]).score(), 1);
}

// After a promotion the new grade starts without stars, after a relegation with all stars.
TEST_F(ArenaTest, TheGradeAnimationMovesOneStarAtATime) {
  const auto grade = [&] {
    int lit = 0;
    for (const auto& star : c.find("stageIcon1/stars")->children())
      lit += static_cast<const Image&>(*star).color == Color{};
    const std::string picture = static_cast<const Image&>(*c.find("stageIcon1/icon")).sprite;
    return picture.substr(picture.size() - 5, 1) + ":" + std::to_string(lit);
  };
  for (const auto& [score, goals, way] :
       {std::tuple{9, 1, "1:3 2:0 2:1 2:2 2:3 2:0 2:1 2:2 2:3"}, {10, 0, "2:1 2:0 1:3 1:2"}}) {
    arenaStateOf(club)["season"].clear();
    arenaStateOf(club)["zones"]["silver"].set("score", score);
    open(club::Arena);
    playSeason(goals, 1 - goals);
    tap("silver/btnState");
    std::string seen = grade();
    club::tap(*c.find("rewardArea/btnReward"));
    for (int frame = 0; frame < 600; ++frame) {
      c.frames();
      if (!seen.ends_with(grade())) seen += ' ' + grade();
    }
    EXPECT_EQ(seen, way);
  }
}

TEST_F(ArenaTest, SeasonRewardsAreGrantedEvenIfTheScreenHasClosed) {
  playSeason(0, 1);
  tap("silver/btnState");
  club::tap(*c.find("rewardArea/btnReward"));
  change(Home);
  waitUntilIdle();
  EXPECT_GT(medals(), 0);
}

TEST_F(ArenaTest, TheAutomaticLineUpRespectsTheTournamentsQualityLimit) {
  club.card("Aberwenlli5", {.lvl = 10});
  club.card("Bragelino3", {.lvl = 30, .upgrade = 2});
  logInAgain();
  go(EditArenaTeam, "silver");
  waitUntilIdle();
  EXPECT_EQ(c.text("title"), "Silver Warzone");
  EXPECT_EQ(c.text("condition"), "Maximum quality: B");
  tap("automaticBtn");
  tap("saveBtn");
  const Value saved = lastRequest("arena/saveTeam");
  EXPECT_EQ(saved["teamType"], "silver");
  int best = 0;
  for (const auto& [place, pcid] : saved["init"].entries()) {
    const CardModel card = CardModel::owned(pcid);
    best = std::max(best, card.getCardQuality());
    EXPECT_TRUE(static_cast<uint64_t>(card.record["lock"].num()) & LockType::arenaLocks[0].starter);
  }
  EXPECT_EQ(best, 3) << "as good as allowed, and no better";

  c.back();
  waitUntilIdle();
  enterSeason();
  tap("silver/btnFormation");
  tap("clearFormationBtn");
  tap("button2");
  EXPECT_EQ(c.toast(), "You can't clear this line-up until the season is over.");
  EXPECT_EQ(requestCount("arena/clearTeam"), 0);
}

TEST_F(ArenaTest, TheRewardForAnHonourIsPaidOnlyOnceDespiteALostReply) {
  const double diamonds = PlayerInfoModel().getDiamond();
  arenaStateOf(club)["zones"]["silver"].set("h_score", 20);
  tap("btnHonor");
  server.once("arena/arenaReceiveHonor", {.fault = ConnectionFault::ReplyLost});
  tap("honours/0/btnRecieve");
  tap("button1");  // sends the request again
  waitUntilIdle();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds + 300);
  EXPECT_EQ(club.info["d"].num(), diamonds + 300);
  EXPECT_TRUE(c.isVisible("honours/0/beRecieved")) << c.tree();
  EXPECT_FALSE(c.isVisible("honours/0/btnRecieve"));
  EXPECT_FALSE(c.isVisible("standing")) << "these honours belong to no single tournament";
  c.back();
  waitUntilIdle();
  const int before = requestCount("arena/arenaReceiveHonor");
  tap("menu/platinum");
  tap("honours/0/btnRecieve");
  EXPECT_EQ(requestCount("arena/arenaReceiveHonor"), before) << "the player hasn't earned this honour";
}

TEST_F(ArenaTest, ATabIsMarkedUntilItsHonoursAreCollected) {
  arenaStateOf(club)["zones"]["gold"].set("h_score", 4);
  const auto isMarked = [this](const std::string& tab) { return c.isVisible("menu/" + tab + "/redPoint"); };
  tap("btnHonor");
  EXPECT_TRUE(isMarked("total") && isMarked("gold") && !isMarked("silver")) << c.tree();
  tap("honours/0/btnRecieve");
  EXPECT_TRUE(!isMarked("total") && isMarked("gold")) << c.tree();
}

TEST_F(ArenaTest, ShopPurchasesRequireEnoughMedals) {
  own(49);
  tap("btnStore");
  tap("offers/0/btnBuy");
  EXPECT_EQ(c.toast(), "You don't have enough Silver Medals.");
  own(120);
  tap("btnStore");
  const double boxes = ItemsMapModel.getNum(1301);
  tap("offers/0/btnBuy");
  tap("maxBtn");
  server.once("arena/buyArenaStore", {.fault = ConnectionFault::ReplyLost});
  tap("purchaseBtn");
  tap("button1");  // sends the request again
  EXPECT_EQ(medals(), 20);
  EXPECT_EQ(ItemsMapModel.getNum(1301), boxes + 2);
}

TEST_F(ArenaTest, RankingsCanBeFilteredByTournamentAndServer) {
  tap("btnRank");
  EXPECT_EQ(lastRequest("arena/rankInfo")["type"], "server");
  const std::string place = c.text("rankValue");
  tap("types/world");
  EXPECT_EQ(lastRequest("arena/rankInfo")["type"], "world");
  EXPECT_NE(c.text("rankValue"), place) << "all servers together have more clubs";
  tap("zoneGroup/2");
  EXPECT_EQ(lastRequest("arena/rankInfo")["zone"], "black");
  EXPECT_EQ(lastRequest("arena/rankInfo")["type"], "world");
  const int before = requestCount("arena/rankInfo");
  tap("zoneGroup/2");
  EXPECT_EQ(requestCount("arena/rankInfo"), before);
  tap("scrollView/0/btnViewDetail");
  EXPECT_EQ(lastRequest("arena/viewTeam")["zone"], "black");
}

TEST_F(ArenaTest, ThePlayersClubIsHighlightedInEveryTable) {
  const std::string own = club.info["name"].text();
  const Value list = Value::list();
  for (const Value& pid : {Value(managerPid(1)), club.info["_id"], Value(managerPid(2))})
    list.push({{"pid", pid}, {"name", pid == club.info["_id"] ? own : "Rovers"}, {"rank", list.size() + 1}});
  server.once("arena/rankInfo", {.val = {{"self", 2}, {"cnt", 3}, {"list", list}}});
  tap("btnRank");
  EXPECT_EQ(standsOut(c, "scrollView", "teamName"), own) << c.tree();

  open(club::Arena);
  enterSeason();
  tap("silver/btnState");
  EXPECT_EQ(standsOut(c, "clubs", "teamName"), own) << c.tree();
  open(Competition, "groups", "silver");
  EXPECT_EQ(standsOut(c, "table", "name"), own) << c.tree();
}

TEST_F(ArenaTest, TheRankingShowsWhatPercentageOfClubsRankLower) {
  for (const auto& [rank, clubs, share] : {std::tuple{25, 100, "75.00"}, {3, 3, "0.00"}, {0, 100, "0.00"}}) {
    server.on("arena/rankInfo", {.val = {{"self", rank}, {"cnt", clubs}, {"list", Value::list()}}});
    open(club::Arena);
    tap("btnRank");
    EXPECT_EQ(c.text("percentText"), "Better than " + std::string(share) + "% of all clubs") << rank;
    EXPECT_EQ(c.isVisible("rankInfoObj"), rank == 0) << "the page says that the club has no rank";
    EXPECT_EQ(c.isVisible("rankValue"), rank != 0);
  }
}

TEST_F(ArenaTest, TheTableCountsDrawnMatchesAsPlayed) {
  const Value row = {{"id", managerPid(1)}, {"win", 1}, {"equal", 2}, {"fail", 3}};
  server.on("arena/getArenaGroupScoreAndSchedule", {.val = {{"scores", Value::list({Value::list({row})})}}});
  open(Competition, "groups", "silver");
  EXPECT_EQ(c.text("table/0/num"), "6") << c.tree();
}

TEST_F(ArenaTest, TheNextMatchShowsWhetherItIsAtHomeAwayOrOnNeutralGround) {
  enterSeason();
  open(Schedule, "silver");
  const Value race = ask(server, "arena/nextRaceInfo").val["race"],
              home = race[race["h"] == 1 ? "t1" : "t2"]["id"];
  const bool isOwn = home == club.info["_id"];
  tap("btnCourtTechnology");
  EXPECT_EQ(lastRequest("arena/viewMatchTech")["pid"], isOwn ? Value() : home);
  EXPECT_EQ(c.text("desc"), trans(isOwn ? "owner_home_court" : "owner_visit_court"));
  c.back();
  waitUntilIdle();

  const Value final = race.clone();
  final.set("gameStage", "final");
  final.set("groupOrder", {});
  server.on("arena/nextRaceInfo", {.val = {{"race", final}}});
  const int before = requestCount("arena/viewMatchTech");
  open(Schedule, "silver");
  EXPECT_EQ(c.text("matchTitle"), "Final");
  tap("btnCourtTechnology");
  EXPECT_EQ(c.text("desc"), trans("owner_neutral_court"));
  EXPECT_EQ(requestCount("arena/viewMatchTech"), before);
}

TEST_F(ArenaTest, TheMatchListShowsShootOutScoresAndBlocksIncompatibleReplays) {
  const Value match = {{"t1", {{"id", club.info["_id"]}, {"goal", 0}, {"goal_penalty", 4}}},
                       {"t2", {{"id", "other"}, {"goal", 0}, {"goal_penalty", 3}}},
                       {"h", 0},
                       {"gameStage", "semi"},
                       {"stageOrder", "1"},
                       {"vid", "7"},
                       {"version", 99}};
  open(OwnMatches, Value::list({match}));
  EXPECT_EQ(c.text("matches/0/round"), "Semi-final Round 2");
  EXPECT_EQ(c.text("matches/0/time"), "") << "the server hasn't sent the calendar";
  EXPECT_NE(c.text("matches/0/team/score").find("0:0\n"), std::string::npos);
  EXPECT_NE(c.text("matches/0/team/score").find("Penalties 3-4"), std::string::npos) << "the home side first";
  tap("matches/0/team/video");
  EXPECT_EQ(c.toast().substr(0, 23), "This video was recorded");
  EXPECT_EQ(requestCount("arena/arenaVideo"), 0);

  const Value plain = match.clone();
  plain.take("version");  // a match without a version can always be replayed
  for (const char* side : {"t1", "t2"}) plain[side].set("goal_penalty", 0);
  open(OwnMatches, Value::list({plain}));
  EXPECT_EQ(c.text("matches/0/team/score"), "0:0") << "nobody took a penalty";
  server.once("arena/arenaVideo", {.val = "gone", .code = 9});
  tap("matches/0/team/video");
  EXPECT_EQ(requestCount("arena/arenaVideo"), 1);
}

// Groups have rounds with several matches, and a knockout has ties.
TEST_F(ArenaTest, TheMatchListIncludesGroupAndKnockoutMatches) {
  const Value match = {{"gameStage", "semi"}}, inGroup = Value::list({Value::list({match, match})}),
              tie = Value::list({match, match});
  const Value board = {{"group", Value::record({{"A", inGroup}})},
                       {"out", {{"semi", Value::record({{"1", tie}})}, {"final", Value::list({tie})}}}};
  EXPECT_EQ(matchesIn(board).size(), 6);
  EXPECT_EQ(matchesIn({{"group", Value::list({inGroup})}}).size(), 2) << "the club went no further";
}

// The second leg has the clubs in reverse order.
TEST_F(ArenaTest, ATieShowsEachClubsGoalsInBothLegs) {
  const auto side = [](const char* id, int goals) -> Value { return {{"id", id}, {"goal", goals}}; };
  const Value first = {{"t1", side("a", 2)}, {"t2", side("b", 1)}, {"h", 1}},
              second = {{"t1", side("b", 2)}, {"t2", side("a", 1)}, {"h", 1}};
  second["t1"].set("goal_penalty", 3);
  second["t2"].set("goal_penalty", 4);
  second["t2"].set("advance", 1);
  server.on("arena/getArenaOutScheduleBoard",
            {.val = {{"8to4", Value::list({Value::list({first, second})})}}});
  open(Competition, "knockout", "silver");
  const auto line = [&](const std::string& bar) {
    const std::string at = "round2/teams/0/" + bar + "/";
    return c.text(at + "firstScore") + (c.isVisible(at + "firstH") ? "H " : " ") +
           c.text(at + "secondScore") + (c.isVisible(at + "secondH") ? "H" : "") +
           (c.isVisible(at + "win") ? " won" : "") + (c.isVisible(at + "through") ? " and goes on" : "");
  };
  EXPECT_EQ(line("bar1"), "2H 1 won and goes on");
  EXPECT_EQ(line("bar2"), "1 2H");
}

TEST_F(ArenaTest, TheKnockoutBracketSnapsToARoundAfterADrag) {
  open(Competition, "knockout", "silver");
  const auto tree = c.find("scrollView");
  const auto drag = [&](double way) {
    pointer().press(*tree);
    pointer().move(*tree, {way, 0});
    pointer().release();
    c.seconds(1);
  };
  const auto place = [&](const char* round) { return c.find(round)->position.x; };
  drag(-100);
  EXPECT_EQ(place("round2"), 0) << "the quarter-finals stand at the edge";
  drag(-1000);
  EXPECT_EQ(place("round3"), 0) << "a long drag must stop at the semi-finals";
  drag(50);
  EXPECT_EQ(place("round2"), 0);

  pointer().press(*tree);
  pointer().move(*tree, {-100, 0});
  pointer().release();
  c.seconds(0.1);
  pointer().press(*tree);
  pointer().move(*tree, {30, 0});
  c.seconds(1);
  EXPECT_GT(place("round3"), 0) << "the bracket must not snap while the player holds it";
  pointer().release();
}

TEST_F(ArenaTest, AnUpwardDragDoesNotStopTheBracketBetweenTwoRounds) {
  open(Competition, "knockout", "silver");
  const auto tree = c.find("scrollView");
  for (const Vec2 way : {Vec2{-100, 0}, {0, 20}}) {
    pointer().press(*tree);
    pointer().move(*tree, way);
    pointer().release();
    c.seconds(0.05);
  }
  c.seconds(1);
  EXPECT_EQ(c.find("round2")->position.x, 0);
}

TEST(ArenaGrades, TheScoreDeterminesTheGradeAndItsStars) {
  const Client c;
  struct {
    double score;
    int stage, step, lit, number;
  } const cases[] = {{-3, 1, 1, 1, 1}, {3, 1, 1, 3, 1}, {4, 1, 2, 1, 2}, {85, 6, 0, 0, 1}, {94, 6, 0, 0, 10}};
  for (const auto& [score, stage, step, lit, number] : cases) {
    const Grade grade = gradeForScore(score);
    EXPECT_EQ(grade.stage, stage) << score;
    EXPECT_EQ(grade.step, step) << score;
    EXPECT_EQ(grade.litStarCount, lit) << score;
    EXPECT_EQ(grade.numberInName, number) << score;
  }
  EXPECT_EQ(gradeForScore(1e6).numberInName, gradeForScore(1e9).numberInName);
}

TEST_F(ArenaTest, ClubDataIsLoadedOncePerSeason) {
  server.on("arena/arenaBrief", {.val = {{"brief", {{"a", {{"name", "Old"}}}}}}});
  const Value info = {{"arena", {{"groupID", "1A"}}}};
  const auto nameNow = [&](const Value& reply) {
    server.on("arena/info", {.val = reply});
    open(club::Arena);
    launch([]() -> Task<> { co_await ensureClubsAndCalendarLoaded(); });
    waitUntilIdle();
    return findClub("a")["name"].text();
  };
  EXPECT_EQ(nameNow(info), "Old");
  server.on("arena/arenaBrief", {.val = {{"brief", {{"a", {{"name", "New"}}}}}}});
  EXPECT_EQ(nameNow(info), "Old") << "the club's data must be loaded once per season";
  server.on("arena/info", {.val = {{"arena", {{"groupID", ""}}}}});
  open(club::Arena);  // between two seasons
  EXPECT_EQ(nameNow(info), "New");
}

TEST_F(ArenaTest, ARefusedRequestChangesNothing) {
  enterSeason();
  const auto refuse = [&](const char* path) { server.once(path, {.val = "busy", .code = 9}); };
  const auto path = [] { return scenes().curSceneInfo()->path; };
  tap("btnRank");
  const std::string rank = c.text("rankValue");
  refuse("arena/rankInfo");
  tap("types/world");
  tap("button2");
  EXPECT_EQ(c.text("rankValue"), rank);
  EXPECT_EQ(static_cast<ButtonGroup&>(*c.find("types")).currentMenuTag(), "server")
      << "the list still shows this server's clubs";

  for (const char* told : {"arena/arenaBrief", "arena/nextRaceInfo"}) {
    refuse(told);
    open(Schedule, "silver", true);
    dialogs().closeScreenDialogs();
    waitUntilIdle();
    EXPECT_FALSE(c.isVisible("showArea")) << told;
    EXPECT_EQ(requestCount("arena/playerArenaScheduleBoard"), 0);
  }
  refuse("arena/getTeam");
  tap("btnMyFormation");
  tap("button2");
  EXPECT_EQ(path(), Schedule.path);

  refuse("arena/getArenaGroupScoreAndSchedule");
  open(Competition, "groups", "silver");
  EXPECT_FALSE(c.isVisible("dropDown"));
}

TEST_F(ArenaTest, TheSeasonOpensEvenIfTheServerIsBrieflyBusy) {
  signUp();
  server.once("arena/info", {.val = "busy", .code = 9});
  wait(1);
  c.seconds(15);
  EXPECT_EQ(c.text("silver/stateText"), "View Season") << c.tree();
}

TEST_F(ArenaTest, TheScheduleStaysOpenIfLeavingTheSeasonFails) {
  playSeason(0, 1);
  tap("silver/btnState");
  tap("rewardArea/btnReward");
  server.once("arena/arenaQuit", {.val = "busy", .code = 9});
  tap("rewardArea/btnReward");
  tap("button2");
  EXPECT_EQ(scenes().curSceneInfo()->path, Schedule.path);
}

// Between two stages the next opponent is unknown.
TEST_F(ArenaTest, TheScheduleShowsAWaitingNoticeUntilOpponentsAreDrawn) {
  enterSeason();
  server.on("arena/nextRaceInfo", {.val = {{"race", Value::record()}}});
  open(Schedule, "silver");
  EXPECT_TRUE(c.isVisible("isMatchGoonArea"));
  EXPECT_FALSE(c.isVisible("teamArea"));
  tap("btnSchedule");
  EXPECT_TRUE(c.isVisible("waitProcess")) << "the knockout";
}

TEST_F(ArenaTest, TheScheduleShowsTheNextMatchAfterEachKickOff) {
  enterSeason();
  open(Schedule, "silver");
  const std::string playedMatch = c.text("matchTitle");
  wait(1);
  c.seconds(15);
  EXPECT_NE(c.text("matchTitle"), playedMatch) << c.tree();
}

TEST_F(ArenaTest, TheGroupPageShowsThePlayersGroupUntilAnotherIsSelected) {
  const auto table = [](const Value& id) { return Value::list({Value::record({{"id", id}})}); };
  server.on("arena/getArenaGroupScoreAndSchedule",
            {.val = {{"scores",
                      Value::list({table(managerPid(1)), table(managerPid(2)), table(club.info["_id"])})}}});
  open(Competition, "groups", "silver");
  EXPECT_EQ(c.text("dropDown/selected"), "Group C") << c.tree();
  tap("dropDown/btnOpen");
  tap("dropDown/entries/1");
  tap("knockout");
  tap("groups");
  EXPECT_EQ(c.text("dropDown/selected"), "Group B");
}

TEST_F(ArenaTest, TheDrawScreenShowsABackButtonIfLoadingFails) {
  server.once("arena/groupInfo", {.val = "busy", .code = 9});
  open(GroupDraw, "silver");
  tap("button2");
  EXPECT_TRUE(c.isVisible("btnBack"));
  EXPECT_FALSE(c.isVisible("displayArea"));
  server.once("arena/groupInfo", {.val = {{"group", {{"group", "A"}, {"list", Value::list()}}}}});
  open(GroupDraw, "silver");
  EXPECT_FALSE(c.isVisible("btnBack")) << "the player confirms the draw instead";
  EXPECT_TRUE(c.isVisible("displayArea"));
}

TEST_F(ArenaTest, MedalsAndSignUpsAreVisibleEvenBeforeTheFirstSeason) {
  const Value info = ask(server, "arena/info").val.clone();
  info.take("arena");
  info.set("silverM", 77);
  info.set("sign", {{"isSign", true}, {"zone", "gold"}, {"cd", 500}});
  server.on("arena/info", {.val = info});
  open(club::Arena);
  EXPECT_EQ(c.text("silverText"), "77");
  EXPECT_EQ(c.text("gold/stateText"), "Withdraw");
}

TEST_F(ArenaTest, TheRulesStateTheMaximumCardQualityForEachTournament) {
  const std::string rules = tables().row("ArenaTips", 1)["desc"].text();
  for (const Zone& zone : zones) {
    bool admitsPlus = false;
    for (const auto& [cid, row] : tables()["Card"].entries())
      admitsPlus |= row["quality"] == zone.maxCardQuality && row["qualitySpecial"] == 1;
    const std::string best = getQualitySign(qualityTag(zone.maxCardQuality, admitsPlus));
    EXPECT_EQ(trans("arena_" + std::string(zone.key) + "_condition"), "Maximum quality: " + best);
    EXPECT_NE(rules.find(' ' + best), rules.npos) << best;
  }
}

}  // namespace
}  // namespace club::arena
