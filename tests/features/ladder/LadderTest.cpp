#include <algorithm>

#include "core/Lang.h"
#include "features/ladder/Ladder.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "support/StandsOut.h"
#include "trial/Managers.h"
#include "trial/Matches.h"

namespace club::ladder {
namespace {

struct LadderTest : ClubTest {
  LadderTest() { club.info.set("d", 1000), logInAgain(); }

  // Swaps the player with the manager at this rank.
  void standAt(int rank) {
    std::vector<Value>& order = club.modeState("ladder")["order"].mutableElements();
    std::swap(*std::ranges::find(order, club.info["_id"]), order[static_cast<size_t>(rank) - 1]);
  }
  double honour() const { return balance("lp"); }
  bool isAsked() const { return c.has("button2"); }
  void play(const std::string& rival) {
    planResult(club, 2, 0);
    tap("rivals/" + rival + "/btnChallenge");
  }
};

TEST_F(LadderTest, AWinGivesThePlayerTheOpponentsRankAndStartsABreak) {
  open(Ladder);
  EXPECT_EQ(c.text("rank"), "27") << c.tree();
  EXPECT_EQ(c.text("rivals/0/rank"), "26") << "the strongest opponent must come last";
  EXPECT_FALSE(c.isVisible("rest"));
  play("4");
  EXPECT_EQ(diamonds(), 1000);
  open(Ladder);
  EXPECT_EQ(c.text("rank"), "22") << c.tree();
  EXPECT_EQ(c.text("matchesLeft"), "Challenges left today: 9");
  EXPECT_EQ(c.text("rest").substr(0, 22), "Your team rests for 10");
  EXPECT_TRUE(c.isVisible("newRecords"));
  c.host().runFrame(600);
  c.frames(2);
  EXPECT_FALSE(c.isVisible("rest"));
}

TEST_F(LadderTest, OpeningTheLadderUpdatesTheHonourBalance) {
  club.info.set("lp", 12'345);
  open(Ladder);
  EXPECT_EQ(honour(), 12'345);
}

TEST_F(LadderTest, SkippingABreakIsChargedOnlyOnceDespiteALostReply) {
  open(Ladder);
  play("4");
  open(Ladder);
  tap("rivals/0/btnChallenge");
  tap("button1");  // declines to pay
  EXPECT_EQ(requestCount("ladder/buyCd"), 0);
  server.once("ladder/buyCd", {.fault = ConnectionFault::ReplyLost});
  play("0");
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(requestCount("ladder/start"), 2) << c.tree();
  EXPECT_EQ(diamonds(), 950);
}

TEST_F(LadderTest, SkippingABreakThatHasJustEndedCostsNothing) {
  open(Ladder);
  play("4");
  open(Ladder);
  planResult(club, 2, 0);
  tap("rivals/0/btnChallenge");
  c.host().runFrame(600);
  tap("button2");
  EXPECT_EQ(requestCount("ladder/start"), 2) << c.tree();
  EXPECT_EQ(requestCount("ladder/buyCd"), 0);
  EXPECT_EQ(diamonds(), 1000);
}

TEST_F(LadderTest, BuyingAMatchDuringABreakAlsoRequiresPayingToSkipTheBreak) {
  open(Ladder);
  play("0");
  today(club, "ladder").set("matches", 10);
  open(Ladder);
  tap("rivals/0/btnChallenge");
  EXPECT_TRUE(c.hasText("Buy another challenge for 100 diamonds?")) << c.tree();
  tap("button2");
  EXPECT_TRUE(c.hasText("Skip your team's break for 50 diamonds?")) << c.tree();
  EXPECT_EQ(diamonds(), 1000) << "nothing is paid yet";
  tap("button2");
  EXPECT_EQ(diamonds(), 850);
}

TEST_F(LadderTest, AfterTheLastFreeMatchTheLadderAsksForPayment) {
  today(club, "ladder").set("matches", 9);
  open(Ladder);
  play("0");
  c.host().runFrame(600);
  tap("rivals/0/btnChallenge");
  EXPECT_TRUE(isAsked()) << c.tree();
  EXPECT_EQ(diamonds(), 1000);
}

TEST_F(LadderTest, ThePlayerIsToldWhyAWinDidNotImproveHisRankUnlessHeIsFirst) {
  constexpr const char* why = "your rank stays the same.";
  standAt(3);
  open(Ladder);
  EXPECT_EQ(c.text("rivals/0/rank"), "6");
  play("0");
  EXPECT_TRUE(c.hasText(why)) << c.tree();
  tap("button2");
  c.host().runFrame(600);
  standAt(1);
  open(Ladder);
  play("0");
  EXPECT_EQ(requestCount("ladder/start"), 2);
  EXPECT_FALSE(c.hasText(why)) << c.tree();
}

TEST_F(LadderTest, AnUnchangedRankIsExplainedOnlyAfterAWin) {
  const auto isExplained = [this](const Value& settlement, int goals = 1) {
    open(Ladder);
    server.once("match/match",
                {.val = {{"statistics", {{"player", {{"score", goals}}}, {"opponent", {{"score", 0}}}}},
                         {"settlement", settlement}}});
    tap("rivals/0/btnChallenge");
    const bool told = isAsked();
    c.host().runFrame(600);
    return told;
  };
  EXPECT_FALSE(isExplained(Value::record()));
  EXPECT_FALSE(isExplained({{"rankchg", true}}));
  EXPECT_FALSE(isExplained({{"rankchg", false}}, 0)) << "he hasn't won";
  EXPECT_TRUE(isExplained({{"rankchg", false}})) << c.tree();
}

TEST_F(LadderTest, AMatchAlsoGrantsEventRewards) {
  open(Ladder);
  const double money = PlayerInfoModel().getMoney();
  server.once("match/match", {.val = {{"settlement", {{"exchangeReward", {{"m", 700}}}}}}});
  tap("rivals/0/btnChallenge");
  EXPECT_EQ(PlayerInfoModel().getMoney(), money + 700);
}

TEST_F(LadderTest, TheHonourRewardForARankIsPaidOnlyOnce) {
  const double had = honour();
  standAt(15);
  open(Ladder);
  EXPECT_EQ(c.text("dailyReward"), "204");
  EXPECT_EQ(c.text("hint"), "Places to climb for a better daily reward: 5");
  c.host().runFrame(secondsPerDay / 2);
  open(Ladder);
  EXPECT_EQ(c.text("honourWaiting"), "102") << c.tree();
  server.once("ladder/reward", {.fault = ConnectionFault::ReplyLost});
  tap("btnReceive");
  tap("button1");
  EXPECT_EQ(honour(), had + 102);
  EXPECT_EQ(c.text("honourWaiting"), "0");
  EXPECT_EQ(c.text("honour"), Value(had + 102).text());
  EXPECT_TRUE(c.isVisible("shine1"));
  server.once("ladder/reward", {.val = {{"rewardPoint", 0}, {"contents", Value::record()}}});
  tap("btnReceive");
  EXPECT_EQ(honour(), had + 102) << "an answer without a balance changes none";
}

TEST_F(LadderTest, TheLadderShowsTheDailyRewardForThePlayersRank) {
  const auto standing = [this](int rank) {
    server.on("ladder/info", {.val = {{"rank", rank}, {"cd", 0}, {"rivals", Value::record()}}});
    open(Ladder);
    return c.text("dailyReward") + ", " + c.text("hint");
  };
  EXPECT_EQ(standing(1), "420, You earn the highest reward. Defend your rank!");
  EXPECT_EQ(standing(4), "324, Places to climb for a better daily reward: 1");
  EXPECT_EQ(standing(20'000), "12, Places to climb for a better daily reward: 10000");
  EXPECT_EQ(standing(20'003), "0, Places to climb for a better daily reward: 3");

  tap("btnDailyRewards");
  EXPECT_TRUE(c.isVisible("rewards/0/num1"));
  EXPECT_EQ(c.text("rewards/0/honour"), "x420");
  EXPECT_EQ(c.text("rewards/3/number"), "Rank 4") << c.tree();
}

TEST_F(LadderTest, ThePlayerCanAskForDifferentOpponents) {
  open(Ladder);
  tap("btnChangeRivals");
  EXPECT_EQ(c.text("rivals/0/rank"), "25") << c.tree();
  tap("rivals/0/btnViewDetail");
  EXPECT_EQ(lastRequest("friends/detail")["pid"], managerPid(25));
  EXPECT_EQ(lastRequest("friends/detail")["sid"], 2) << "he plays on another server";
}

TEST_F(LadderTest, ARefusedRequestLeavesTheLadderUnchanged) {
  club.modeState("ladder").set("waiting", 30);
  club.modeState("ladder").set("restUntil", server.now() + 300);
  open(Ladder);
  const auto refusing = [&](const char* path, const char* button) {
    const std::string before = c.text("honourWaiting") + c.text("rivals/0/rank") + c.text("rank");
    server.once(path, {.val = "busy", .code = 9});
    tap(button);
    while (isAsked()) tap("button2");  // confirms, and then closes the error message
    EXPECT_EQ(c.text("honourWaiting") + c.text("rivals/0/rank") + c.text("rank"), before) << path;
    EXPECT_TRUE(c.isVisible("rest")) << path;
  };
  refusing("ladder/reward", "btnReceive");
  refusing("ladder/updateRival", "btnChangeRivals");
  refusing("ladder/buyCd", "rivals/0/btnChallenge");
  EXPECT_EQ(requestCount("ladder/start"), 0);
  EXPECT_EQ(diamonds(), 1000);
}

// ---- Records ----

TEST_F(LadderTest, MatchRecordsShowThePlayersResultAndRankChange) {
  const auto match = [](int home, int goals, int against, int climb, int version, int time) -> Value {
    return {{"home", home},
            {"homeScore", goals},
            {"awayScore", against},
            {"rankChg", climb},
            {"version", version},
            {"c_t", time},
            {"new", 1},
            {"vid", time},
            {"opponent", {{"name", "Rovers"}, {"pid", "manager3"}, {"lvl", 7}}}};
  };
  const Value old = match(1, 1, 0, 0, 0, 50);
  old.take("version");
  server.on("ladder/record",
            {.val = Value::list({match(1, 2, 2, 0, 1, 100), match(0, 1, 3, -7, 1, 300), old})});
  open(MatchRecords);
  EXPECT_TRUE(c.isVisible("records/0/winSymbol")) << "the newest first";
  EXPECT_TRUE(c.isVisible("records/0/away"));
  EXPECT_EQ(c.text("records/0/dropped"), "7");
  EXPECT_TRUE(c.isVisible("records/0/videoExpiredSymbol")) << "another version of the simulator played it";
  EXPECT_FALSE(c.isVisible("records/0/btnView"));
  EXPECT_TRUE(c.isVisible("records/1/drawSymbol"));
  EXPECT_TRUE(c.isVisible("records/1/sameRank"));
  EXPECT_TRUE(c.isVisible("records/2/videoExpiredSymbol")) << "nobody knows which version played it";
}

TEST_F(LadderTest, MatchRecordsAreMarkedAsNewUntilViewed) {
  open(Ladder);
  play("2");
  open(MatchRecords);
  EXPECT_EQ(c.text("records/0/climbed"), "3") << c.tree();
  EXPECT_TRUE(c.isVisible("records/0/new"));
  EXPECT_TRUE(c.isVisible("records/0/btnView"));
  tap("records/0/btnView");
  EXPECT_EQ(lastRequest("ladder/video")["vid"], 1);
  open(Ladder);
  EXPECT_FALSE(c.isVisible("newRecords"));
}

// ---- The shop ----

struct HonourShopTest : LadderTest {
  HonourShopTest() { club.info.set("lp", 150), logInAgain(); }

  void sell(const char* cate, int id, int price, int discount) {
    const Value offer = {{"slot", 1},      {"cate", cate},         {"id", id}, {"num", 2},
                         {"price", price}, {"discount", discount}, {"buy", 0}};
    open(HonourShop);  // the server creates the offers now
    today(club, "ladderShop").set("goods", Value::list({offer}));
    open(HonourShop);
  }
};

TEST_F(HonourShopTest, TheShopCannotBeRefreshedWithNoRefreshesLeft) {
  for (const int left : {1, 0}) {
    server.on("ladder/store", {.val = {{"hour", 0}, {"count", left}, {"goods", Value::list()}}});
    open(HonourShop);
    tap("btnRefresh");
    EXPECT_EQ(static_cast<VmButton&>(*c.find("btnRenew")).accepts(View::Click), left > 0);
  }
}

TEST_F(HonourShopTest, APurchaseOfSeveralItemsIsChargedOnlyOnceDespiteALostReply) {
  const double had = ItemsMapModel.getNum(1);
  sell("item", 1, 51, 1);
  EXPECT_EQ(c.text("goods/0/fullPrice"), "51");
  EXPECT_EQ(c.text("goods/0/price"), "x25.5") << c.tree();
  EXPECT_EQ(c.text("renewsAt"), "New items at 24:00");
  tap("goods/0/btnBuy");
  tap("maxBtn");
  EXPECT_EQ(c.text("numTxt"), "5") << "as many as he can pay";
  tap("minusBtn");
  server.once("ladder/storeBuy", {.fault = ConnectionFault::ReplyLost});
  tap("purchaseBtn");
  tap("button1");
  EXPECT_EQ(lastRequest("ladder/storeBuy")["num"], 4);
  EXPECT_EQ(honour(), 48) << c.tree();
  EXPECT_EQ(ItemsMapModel.getNum(1), had + 8);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("goods/0/sold")) << c.tree();
  EXPECT_EQ(c.text("honour"), "48");
}

// This matters because the shop sells an offer only once.
TEST_F(HonourShopTest, ViewingACardInABoxDoesNotResetTheQuantity) {
  sell("item", 3003, 10, 0);
  tap("goods/0/btnBuy");
  tap("plusBtn");
  tap("giftboxArea/0/btnClick");
  c.back();
  waitUntilIdle();
  tap("purchaseBtn");
  EXPECT_EQ(lastRequest("ladder/storeBuy")["num"], 2);
}

TEST_F(HonourShopTest, BuyingWithTooLittleHonourShowsAMessage) {
  sell("eqs", 3101, 151, 0);
  tap("goods/0/btnBuy");
  EXPECT_EQ(c.toast(), trans("landder_shop_no_full"));
  sell("eqs", 3101, 150, 0);
  tap("goods/0/btnBuy");
  EXPECT_FALSE(c.isVisible("numTxt")) << "there is no amount to choose";
}

TEST_F(HonourShopTest, ItemsNeededByAStarterAreMarked) {
  const Value pcid = club.player["teams"]["teams"][0]["init"]["2"];
  for (const bool isWorn : {false, true}) {
    for (const Value& card : club.player["cards"].items())
      card.set("equips", card["pcid"] == pcid
                             ? Value::list({{{"slot", 0}, {"eid", 3101}, {"isEquip", isWorn}}})
                             : Value::list());
    logInAgain();
    sell("eqs", 3101, 100, 0);
    EXPECT_EQ(c.isVisible("goods/0/good/equipUseSymbol"), !isWorn) << c.tree();
  }
}

TEST_F(HonourShopTest, ARefreshIsChargedOnlyOnceDespiteALostReply) {
  open(HonourShop);
  const std::string first = c.text("goods/0/good/name");
  tap("btnRefresh");
  EXPECT_EQ(c.text("left"), "Refreshes left: 5");
  server.once("ladder/storeRefresh", {.fault = ConnectionFault::ReplyLost});
  tap("btnRenew");
  tap("button1");
  EXPECT_EQ(diamonds(), 950);
  EXPECT_NE(c.text("goods/0/good/name"), first);
  today(club, "ladderShop").set("renewed", 5);
  open(HonourShop);
  tap("btnRefresh");
  EXPECT_EQ(c.text("hint"), "No refreshes left today");
  tap("btnRenew");
  EXPECT_EQ(diamonds(), 950);
}

// ---- Seasons ----

TEST_F(LadderTest, RankingsHighlightThePlayerAndIncludeEarlierSeasons) {
  standAt(2);
  open(Ladder);
  tap("btnRanks");
  EXPECT_EQ(c.text("title"), "Live Ranking");
  EXPECT_TRUE(c.isVisible("managers/1/you")) << c.tree();
  EXPECT_FALSE(c.isVisible("managers/2/you"));
  EXPECT_EQ(standsOut(c, "managers", "name"), club.info["name"].text());
  EXPECT_TRUE(c.isVisible("managers/1/num2"));
  EXPECT_EQ(c.text("ownLine/rank"), "2");
  EXPECT_FALSE(c.isVisible("ownLine/score"));
  EXPECT_FALSE(c.isVisible("seasonLeft"));
  EXPECT_TRUE(c.isVisible("managers/3/stripe"));
  EXPECT_FALSE(c.isVisible("managers/4/stripe"));

  tap("seasons/1");
  EXPECT_EQ(c.text("seasonLeft").substr(0, 22), "The season ends in 13d") << c.tree();
  EXPECT_TRUE(c.isVisible("managers/0/score"));

  tap("seasons/2");
  EXPECT_EQ(lastRequest("ladder/rank")["season"], "1");
  EXPECT_EQ(c.text("title"), "Season 1");
  EXPECT_FALSE(c.isVisible("managers/0/btnViewDetail"));
  EXPECT_EQ(c.text("ownLine/name"), club.info["name"].text());
  EXPECT_EQ(c.text("ownLine/rank"), "") << "the player hadn't joined the ladder yet";

  server.once("ladder/rank", {.val = "The server is busy.", .code = 7});
  tap("seasons/1");
  tap("button2");  // closes the message
  EXPECT_EQ(c.text("LadderRankBoard/title"), "Season 1") << "the last board stays";
}

TEST_F(LadderTest, TheRankingShowsThePlayersLastKnownRankIfTheServerSendsNone) {
  standAt(2);
  server.once("ladder/rank", {.val = {{"rank", Value::record()}}});
  open(Ranks);
  EXPECT_EQ(c.text("ownLine/rank"), "2") << c.tree();
}

TEST_F(LadderTest, SeasonRewardsArriveByMail) {
  standAt(3);
  open(Ladder);
  tap("btnSeasonReward");
  EXPECT_EQ(c.text("season"), "Season 2") << c.tree();
  c.seconds(2);
  EXPECT_EQ(c.text("daysLeft"), "13");
  EXPECT_EQ(c.text("showcaseTitle"), "Reward for rank 1");
  for (int i = 0; i < 3; ++i) tap("btnNext");
  EXPECT_EQ(c.text("showcaseTitle"), "Reward for rank 1");
  tap("btnRewards");
  EXPECT_EQ(c.text("ownRank"), "3");
  EXPECT_EQ(c.text("ownRewards/0/addNumText"), c.text("rewards/2/rewards/0/addNumText"));
  EXPECT_EQ(c.text("rewards/3/number"), "Ranks 4-10") << c.tree();

  for (int attack = 0; attack < 3; ++attack) planResult(club, 1, 0);  // the player keeps his rank
  c.host().runFrame(14 * secondsPerDay);
  const double money = PlayerInfoModel().getMoney();
  double otherMoney = 0;  // from sponsors and events
  for (const Value& mail : ask(server, "mail/").val.items())
    if (mail["title"] != "The Season Is Over") otherMoney += mail["contents"]["m"].num();
  open(Mail);
  tap("btnCollectAll");
  constexpr double reward = 1'000'000;
  EXPECT_EQ(PlayerInfoModel().getMoney(), money + reward + otherMoney) << c.tree();
  EXPECT_EQ(club.info["m"].num(), money + reward + otherMoney);
  open(Ranks);
  tap("seasons/2");
  EXPECT_EQ(c.text("ownLine/rank"), "3") << "in the season that is over";
}

TEST_F(LadderTest, TheRewardShowcaseLeavesOutUniversalFragments) {
  const auto row = [](int rank, const Value& contents) -> Value {
    return {{"rankHigh", rank}, {"rankLow", rank}, {"contents", contents}};
  };
  const Value pieces = {{"cardPiece", makeItemList("generalPiece", 5)}},
              star = {{"cardPiece", makeItemList("Ardennois7", 5)}};
  server.on("ladder/seasonReward",
            {.val = {{"seasonCd", 0}, {"seasonReward", Value::list({row(1, pieces), row(2, star)})}}});
  open(SeasonReward);
  EXPECT_EQ(c.text("showcaseTitle"), "Reward for rank 2") << c.tree();
  EXPECT_TRUE(c.isVisible("seasonOver"));
  tap("btnNext");
  EXPECT_EQ(c.text("showcaseTitle"), "Reward for rank 2");
}

TEST_F(LadderTest, AReplyWithOnlyThePlayersRankDoesNotClearTheRanking) {
  open(Ranks);
  const std::string first = c.text("managers/0/name");
  server.once("ladder/rank", {.val = {{"self", {{"rank", 3}, {"name", "Me"}}}}});
  tap("seasons/1");
  EXPECT_EQ(c.text("managers/0/name"), first);
  EXPECT_EQ(c.text("ownLine/rank"), "3");
}

TEST_F(LadderTest, TheSeasonCountdownAlwaysIncludesHours) {
  const Value season = ask(server, "ladder/seasonReward").val.clone();
  season.set("seasonCd", 3 * secondsPerDay + 5 * 60 + 30);
  server.on("ladder/seasonReward", {.val = season});
  open(SeasonReward);
  EXPECT_EQ(c.text("daysLeft"), "03");
  EXPECT_EQ(c.text("timeLeft").substr(0, 5), "00:05") << c.tree();
}

}  // namespace
}  // namespace club::ladder
