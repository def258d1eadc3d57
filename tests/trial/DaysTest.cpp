// A club that is played day after day. Ended events come again, news is announced, and the saved state
// doesn't grow.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <utility>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "support/NoLadderAttacks.h"
#include "support/TimeZone.h"
#include "trial/Matches.h"
#include "trial/Shop.h"
#include "trial/TrialClub.h"
#include "trial/chat/Chat.h"
#include "trial/guild/Guilds.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

struct OverManyDays : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  OverManyDays() {
    c.host().time.unixTime = 20'000 * secondsPerDay + secondsPerHour;
    club.serve(server);
    club.info.set("d", 100'000);
  }
  void pass(double seconds) { c.host().time.unixTime += seconds; }
  Value val(const char* path, const Value& body = Value::record()) {
    const RequestResult asked = ask(server, path, body);
    EXPECT_EQ(asked.refusal, "") << path;
    return asked.val;
  }
  void winMatch() {
    planResult(club, 1, 0);
    val("match/match");
  }
  void challengeBossThreeTimes() {
    for (int match = 0; match < 3; ++match) {
      val("activity/worldBossMatch", {{"opponentId", 1}});
      winMatch();
    }
  }
  Value activity(const char* kind) {
    for (const Value& each : val("activity/activityList")["list"].items())
      if (each["type"] == kind) return each;
    return {};
  }
};

TEST_F(OverManyDays, WhenAnActivityReturnsItsRewardsCanBeCollectedAgain) {
  const Value first = activity("CumulativeLogin").clone(), reward = {{"type", "CumulativeLogin"}, {"id", 1}};
  val("activity/receive", reward);
  while (activity("CumulativeLogin").isRecord()) {
    EXPECT_EQ(activity("CumulativeLogin")["endTime"], first["endTime"]);
    ASSERT_LT(server.now(), first["endTime"].num());
    pass(secondsPerDay);
  }
  EXPECT_EQ(ask(server, "activity/receive", reward).refusal, "This event is over.");
  while (activity("CumulativeLogin").isAbsent()) pass(secondsPerDay);
  const Value again = activity("CumulativeLogin")["list"];
  EXPECT_EQ(again[0]["value"], 1) << "must count the days since the activity began";
  val("activity/receive", reward);
  EXPECT_EQ(again[1]["status"], -1);
}

TEST_F(OverManyDays, EventsWithoutAPauseRunEveryDayWhenTheClocksChangeOrThePlayerTravels) {
  for (const auto& [home, abroad] : {std::pair{"Europe/Berlin", "Europe/Berlin"},
                                     {"Asia/Tokyo", "America/Los_Angeles"},
                                     {"America/Los_Angeles", "Asia/Tokyo"}}) {
    const TimeZone zone(home);
    c.host().time.unixTime = 1'772'362'800;  // 1 March 2026
    const TrialClub traveller{40};
    traveller.serve(server);
    ask(server, "player");
    const TimeZone otherZone(abroad);
    for (int hour = 0; hour < 60 * 24; hour += 4, pass(4 * secondsPerHour))
      for (const char* kind : {"Sign", "DailyLogin", "QuizLottery", "LuckWheel"})
        ASSERT_TRUE(activity(kind).isRecord()) << kind << " after " << hour << " hours in " << abroad;
  }
}

TEST_F(OverManyDays, AnEndedEventStaysClosedInATimeZoneFurtherWest) {
  const TimeZone home("Europe/Berlin");
  const TrialClub traveller{40};
  traveller.serve(server);
  while (activity("CumulativeLogin").isRecord()) pass(secondsPerHour);
  const TimeZone abroad("America/New_York");
  EXPECT_FALSE(activity("CumulativeLogin").isRecord()) << "its rewards are already in the mail";
}

TEST_F(OverManyDays, TwoTopUpsOnTheLastDayOfAnEventCountAsOneDayWhenTheClocksChange) {
  const TimeZone zone("Europe/Berlin");
  c.host().time.unixTime = 1'792'400'400;  // 19 October 2026
  const TrialClub buyer{40};
  buyer.serve(server);
  const double end = activity("SerialPay")["endTime"].num() + 1;
  const Value paid = buyer.modeState("events")["paid"];
  for (const double hoursLeft : {12.0, 0.5}) paid.set(Value(end - hoursLeft * secondsPerHour).text(), 60);
  c.host().time.unixTime = end - secondsPerMinute;
  const Value days = activity("SerialPay")["param"];
  EXPECT_EQ(days.size(), 10u);
  EXPECT_EQ(days[9], 120);
}

TEST_F(OverManyDays, TheRewardPoolAndExchangeLimitsResetWhenTheirEventsReturn) {
  const Value offer = {{"exchangeId", 3}},
              things = club.modeState("exchange", {{"item", {{"2", 12}, {"3", 11}}}})["item"];
  challengeBossThreeTimes();
  pass(40);
  val("activity/worldBossGrab");
  val("activity/worldBossExchange", offer);
  pass(secondsPerDay);
  EXPECT_GT(val("activity/worldBossInfo")["grabDiamond"].num(), 0) << "it is on";
  EXPECT_EQ(ask(server, "activity/worldBossExchange", offer).refusal,
            "You can't exchange any more of these.");
  pass(13 * secondsPerDay);
  challengeBossThreeTimes();
  pass(40);
  val("activity/worldBossGrab");
  val("activity/worldBossExchange", offer);
  EXPECT_EQ(things["2"], 2) << "items from earlier events must remain";
}

TEST_F(OverManyDays, ThreeMoreWorldBossMatchesReopenAMissedRewardPool) {
  challengeBossThreeTimes();
  pass(secondsPerDay);
  EXPECT_EQ(ask(server, "activity/worldBossGrab").refusal, "The pool is closed.");
  challengeBossThreeTimes();
  pass(40);
  const double had = club.info["d"].num();
  val("activity/worldBossGrab");
  EXPECT_GT(club.info["d"].num(), had);
}

TEST_F(OverManyDays, ARewardPoolEarnedJustBeforeAnEventEndsStillOpens) {
  while (activity("WorldBoss").isAbsent()) pass(secondsPerDay);
  pass(activity("WorldBoss")["remainTime"].num() - 10);
  challengeBossThreeTimes();
  pass(31);
  const double had = club.info["d"].num();
  val("activity/worldBossGrab");
  EXPECT_GT(club.info["d"].num(), had);
}

TEST_F(OverManyDays, RankRewardsAndUnopenedChestsArriveByMailAfterAnExploration) {
  constexpr int inChests = 200;
  // the player returns during the pause between two explorations, or long afterwards
  for (const auto& [away, opensChests] :
       {std::pair{10 * secondsPerDay, true}, {10 * secondsPerDay, false}, {60 * secondsPerDay, false}}) {
    while (activity("TimeLimitVisit").isAbsent()) pass(secondsPerDay);
    for (int tens = 0; tens < 10; ++tens) val("visit/gacha", {{"gachaType", "tenGacha"}});
    for (int chest = 1; opensChests && chest <= 4; ++chest)
      val("visit/receiveChestReward", {{"rewardId", chest}});
    val("mail/collectAll");
    for (const int day : {1, 2}) pass(day == 1 ? away : secondsPerDay), val("mail/");
    double received = 0;
    for (const Value& mail : val("mail/").items())
      if (const Value title = mail["title"]; title == "Back from the Road" || title == "On the Road")
        received += mail["read"].isTruthy() ? 0 : mail["contents"]["d"].num();
    EXPECT_EQ(received, 100 + (opensChests ? 0 : inChests));
  }
}

TEST_F(OverManyDays, EachDoubleDiamondsEventDoublesTheFirstPurchase) {
  const auto bought = [&] {
    const Value order = val("pay/init", {{"product", "trial.diamonds_60"}});
    return val("pay/test", {{"orderID", order["order_id"]}})["totalDiamond"];
  };
  EXPECT_EQ(bought(), 120);
  EXPECT_EQ(bought(), 60);
  pass(10 * secondsPerDay);
  EXPECT_EQ(bought(), 60) << "it is over";
  while (activity("FirstPayReset").isAbsent()) pass(secondsPerDay);
  EXPECT_EQ(bought(), 120);
  EXPECT_EQ(bought(), 60);
}

TEST_F(OverManyDays, ABonusEventDoublesTheFirstAndThirdEnergyPurchases) {
  club.info.set("vip", {{"lvl", 10}});
  const auto bought = [&] {
    const double before = club.info["sp"].num(), told = val("user/getSPInfo")["brings"].num();
    val("user/buySP");
    EXPECT_EQ(club.info["sp"].num() - before, told);
    return told;
  };
  club.info.set("sp", 200);  // too much energy to grow by itself
  for (const double energy : {120, 60, 120, 60}) EXPECT_EQ(bought(), energy);
  pass(7 * secondsPerDay);
  EXPECT_FALSE(val("user/getSPInfo")["rewardActivity"].isTruthy());
  EXPECT_EQ(bought(), 60) << "it is over";
  while (activity("RewardDouble").isAbsent()) pass(secondsPerDay);
  EXPECT_EQ(bought(), 120);
}

TEST_F(OverManyDays, SpecialTournamentEventsOpenTheDayAfterTheyAreAnnounced) {
  for (int days = 0; days < 3; ++days) {
    const Value before = val("specific/index")["openStatus"]["mask"].clone();
    pass(secondsPerDay);
    const std::vector<Value> open = val("specific/index")["openStatus"]["open"].elements();
    for (const Value& event : before.items()) EXPECT_EQ(std::ranges::count(open, event), 1);
  }
}

TEST_F(OverManyDays, TheAgentsOffersExpireOvernight) {
  val("store/mysteryInfo");
  pass(secondsPerDay);
  EXPECT_EQ(ask(server, "store/buyMystery", {{"pos", 0}}).refusal,
            "The players on offer have changed. Please select again.");
  EXPECT_EQ(club.info["d"], 100'000);
  val("store/mysteryInfo");
  val("store/buyMystery", {{"pos", 0}});
}

TEST_F(OverManyDays, RepliesReportANewDayUntilTheClientReloadsTheStoryStages) {
  EXPECT_EQ(ask(server, "player").pushed["spanDay"], 0) << "the login brings them";
  pass(secondsPerDay);
  EXPECT_EQ(ask(server, "mail/").pushed["spanDay"], 1);
  EXPECT_EQ(ask(server, "mail/").pushed["spanDay"], 1) << "the first answer may have been lost";
  EXPECT_EQ(ask(server, "quest/info").pushed["spanDay"], 0);
}

// The computer's clock was a year ahead for an hour. Then no wait is longer than its normal maximum.
TEST_F(OverManyDays, AWrongDateDoesNotProlongWaitingTimes) {
  const Value rival = val("ladder/info")["rivals"];
  pass(365 * secondsPerDay);
  val("ladder/start", {{"pid", (*rival.entries().begin()).key}});
  winMatch();
  val("transfer/refresh");
  val("build/upgrade", {{"type", "Parking"}});
  const double building = val("build/info")["cd"]["lastTime"].num();
  pass(-365 * secondsPerDay);
  EXPECT_LE(val("ladder/info")["cd"].num(), 600);
  EXPECT_LE(val("transfer/info")["info"]["recoverTime"].num(), 4 * secondsPerHour);
  EXPECT_LE(val("build/info")["cd"]["lastTime"].num(), building);
  pass(4 * secondsPerHour);
  EXPECT_EQ(val("transfer/info")["info"]["cnt"], 3);
  EXPECT_GT(val("ladder/info")["rewardPoint"].num(), 0);
}

// The computer's clock is a year ahead or behind for an hour.
TEST_F(OverManyDays, AWrongDateDoesNotDeleteMailOrPurchases) {
  const Value plan = {{"type", "GrowthPlan"}}, step = {{"type", "GrowthPlan"}, {"id", 1}};
  val("activity/buyGrowthPlan", plan);
  val("activity/receive", step);
  const Value mails = val("mail/");
  for (const double wrong : {365 * secondsPerDay, -365 * secondsPerDay}) {
    pass(wrong);
    val("mail/");
    val("activity/activityList");
    pass(-wrong);
    const Value now = val("mail/");
    for (const Value& mail : mails.items()) EXPECT_EQ(std::ranges::count(now.elements(), mail), 1);
    EXPECT_TRUE(activity("GrowthPlan")["isBuy"].isTruthy());
    EXPECT_EQ(ask(server, "activity/receive", step).refusal, "There is nothing to collect here.");
  }
  pass(365 * secondsPerDay);
  val("activity/buyGrowthPlan", {{"type", "GrowthPlanLevel"}});
  pass(-365 * secondsPerDay);
  EXPECT_TRUE(activity("GrowthPlanLevel")["isBuy"].isTruthy())
      << "must keep a purchase that was made on a wrong date";
}

// The computer's date may have jumped.
TEST_F(OverManyDays, AnAbsenceShortensAPaidActivityByOnlyOneDay) {
  const Value bought = val("activity/buyGrowthPlan", {{"type", "GrowthPlan"}})["1"];
  EXPECT_EQ(bought, activity("GrowthPlan")) << "the reply must replace the client's record";
  const std::pair<const char*, const char*> offers[] = {{"GrowthPlan", "showRemainTime"},
                                                        {"GrowthPlanLevel", "remainTime"},
                                                        {"TimeLimitGiftBag", "remainTime"}};
  for (const double away : {30 * secondsPerDay, secondsPerDay}) {
    std::vector<double> left;
    for (const auto& [kind, field] : offers) left.push_back(activity(kind)[field].num());
    pass(away);
    for (size_t i = 0; i < std::size(offers); ++i)
      EXPECT_EQ(activity(offers[i].first)[offers[i].second], left[i] - secondsPerDay) << offers[i].first;
  }
  for (int day = 0; day < 10; ++day) pass(secondsPerDay), val("mail/");
  EXPECT_TRUE(activity("GrowthPlanLevel").isAbsent()) << "must end after enough days with a login";
}

TEST_F(OverManyDays, ARebateCanBeCollectedOnlyAfterItsActivityEnds) {
  constexpr int diamonds = 1;
  const auto collect = [&] { return ask(server, "activity/receiveLateGift", {{"subID", diamonds}}).refusal; };
  club.pay("m", 1'005);
  for (const double spent : {10, 990}) {
    club.pay("d", spent);
    EXPECT_EQ(collect(), "There is nothing to collect here.")
        << "the player would lose the rest of the rebate";
  }
  while (server.now() < activity("BelatedGift")["activityEndTime"].num()) pass(secondsPerDay);
  const double had = club.info["d"].num();
  EXPECT_EQ(collect(), "");
  EXPECT_EQ(club.info["d"], had + 100);

  while (activity("BelatedGift").isRecord()) pass(secondsPerDay);
  const Value mails = val("mail/");
  EXPECT_EQ(mails[mails.size() - 1]["contents"], (Value{{"m", 101}}))
      << "an uncollected rebate must come by mail";
}

TEST_F(OverManyDays, OnlyRedPacketsWithAMessageRemain) {
  constexpr int kept = 50;
  joinGuild(club, 4);
  for (int i = 0; i < 2 * kept; ++i) sendRedPacket(club, server, 1, false);
  const Value chat = club.modeState("chat"), latest = chat["guild"][kept - 1]["content"]["_id"];
  EXPECT_EQ(chat["packets"].size(), kept);
  val("guild/openRedEnvelope", {{"id", latest}});
}

// A bet on each result returns the whole stake on average, and footballers are sold for their transfer fee.
TEST_F(OverManyDays, MoneyThatCanComeBackDoesNotCountTowardsTheSpendingRefund) {
  club.info.set("m", 100'000'000);
  const auto refundable = [&] { return activity("BelatedGift")["list"][1]["rebateConsumeNum"].num(); };
  const double before = refundable();
  const Value matches = activity("QuizLottery")["list"];
  for (const int result : {1, 2, 3})
    val("lottery/stake",
        {{"matchId", matches[matches.size() - 1]["matchId"]}, {"matchResult", result}, {"stakeNumber", 1}});
  const Value signedCard = val("transfer/sign", {{"pos", Value::list({1})}})["card"][0];
  val("card/sell", {{"pcids", Value::list({signedCard["pcid"]})}});
  EXPECT_EQ(club.info["m"], 97'000'000) << "after three bets of a million";
  EXPECT_EQ(refundable(), before);
  val("build/upgrade", {{"type", "Stadium"}});
  EXPECT_EQ(refundable(), before + 97'000'000 - club.info["m"].num());
}

TEST_F(OverManyDays, UncollectedRewardsArriveByMailWhenTheirEventEnds) {
  preventLadderAttacks(club);
  val("activity/activityTimeLimitChallengeFight", {{"subId", 1}});
  winMatch();
  val("activity/buyGrowthPlan", {{"type", "GrowthPlan"}});
  val("activity/firstPay", {{"type", "GrowthPlan"}, {"id", 1}});
  const Value won = activity("PowerTarget")["list"][0];
  ASSERT_EQ(won["status"], 0);
  const auto collect = [&](const char* event) {
    Value contents;
    for (int day = 0; day < 80; ++day, pass(secondsPerDay))
      for (const Value& mail : val("mail/").items())
        if (mail["title"] == event && contents.isAbsent()) {
          contents = mail["contents"];
          val("mail/collect", {{"mid", mail["mid"]}});
        }
    return contents;
  };
  const double diamonds = club.info["d"].num();
  EXPECT_EQ(collect("Power Target"), won["contents"]);
  EXPECT_EQ(club.info["d"], diamonds + won["contents"]["d"].num());
  const double money = club.info["m"].num();
  EXPECT_EQ(collect("Savings Plan"), (Value{{"m", 180'000}})) << "the first of four rewards was collected";
  EXPECT_EQ(club.info["m"], money + 180'000);
}

TEST_F(OverManyDays, TheExchangeIsMarkedWhileThePlayerHasItemsForAGift) {
  const auto mark = [&] { return ask(server, "mail/").pushed["activity"]["NewYearExchange"]["1"]; };
  constexpr int waiting = 0;
  for (int time = 0; time < 3; ++time) {
    EXPECT_EQ(mark(), waiting);
    val("activity/worldBossExchange", {{"exchangeId", 1}});
  }
  EXPECT_NE(mark(), waiting);
  EXPECT_NE(ask(server, "activity/worldBossExchange", {{"exchangeId", 1}}).refusal, "");
}

TEST_F(OverManyDays, ActivitiesThatReturnAreMarkedAsNewUntilRead) {
  const auto mark = [&](const char* kind) { return ask(server, "mail/").pushed["activity"][kind]["1"]; };
  constexpr int unseen = -2, quiet = 1;
  EXPECT_EQ(mark("CareerDouble"), quiet);
  EXPECT_EQ(mark("GrowthPlanLevel"), unseen) << "it's for newcomers";
  pass(6 * secondsPerDay);
  EXPECT_TRUE(mark("CareerDouble").isAbsent());
  while (mark("CareerDouble").isAbsent()) pass(secondsPerDay);
  EXPECT_EQ(mark("CareerDouble"), unseen);
  val("activity/read", {{"type", "CareerDouble"}, {"id", 1}});
  EXPECT_EQ(mark("CareerDouble"), quiet);
}

TEST_F(OverManyDays, LeagueWeekDoublesSponsorMoney) {
  const auto sponsorPays = [&] {
    val("league/index");
    const Value league = club.modeState("league");
    for (const auto& [id, sponsor] : tables()["Sponsor"].entries())
      if (sponsor["type"] != 1) league.set("sponsor", id.num());
    league.set("free", 4);
    planResult(club, 1, 0);
    val("league/start");
    const double had = club.info["m"].num();
    const Value won = val("match/match")["settlement"];
    EXPECT_EQ(club.info["m"].num(), had + won["homeIncome"].num() + won["sponserMoney"].num());
    return won["sponserMoney"].num();
  };
  const double inItsWeek = sponsorPays();
  while (activity("CareerDouble").isRecord()) pass(secondsPerDay);
  EXPECT_GT(inItsWeek, 0);
  EXPECT_EQ(sponsorPays(), inItsWeek / 2);
}

TEST_F(OverManyDays, DuringTrainingWeekDrillsEarnOneSkillTicketPerDay) {
  const auto tickets = [&] {
    const int had = itemCount(club, 10);
    for (const char* game : {"301", "501", "301"})
      for (const Value& card : club.player["cards"].items())
        if (ask(server, "littleGame/sweep", {{"gameID", game}, {"pcid", card["pcid"]}}).refusal.empty())
          break;
    val("mail/collectAll");
    return itemCount(club, 10) - had;
  };
  EXPECT_EQ(tickets(), 1);
  EXPECT_EQ(tickets(), 0) << "today";
  pass(secondsPerDay);
  EXPECT_EQ(tickets(), 1);
  while (activity("TimeLimitQuiz").isRecord()) pass(secondsPerDay);
  EXPECT_EQ(tickets(), 0) << "it is over";
}

// Prizes come by mail, also the consolation prize if the player doesn't collect it.
TEST_F(OverManyDays, EveryLuckyDrawPrizeCanBeWon) {
  preventLadderAttacks(club);
  std::set<double> won;
  for (int times = 0; times < 60; ++times) {
    while (activity("LuckyDraw").isAbsent()) pass(secondsPerDay);
    val("activity/joinDraw");
    EXPECT_NE(ask(server, "activity/receiveBrennorReward").refusal, "") << "the draw hasn't been held yet";
    pass(secondsPerHour);
    double prizes = 0;
    if (times % 2 == 0) prizes = ask(server, "activity/receiveBrennorReward").val["contents"]["d"].num();
    while (activity("LuckyDraw").isRecord()) pass(secondsPerDay);
    for (const Value& mail : val("mail/").items())
      if (mail["title"] == "Lucky Draw" && !mail["read"].isTruthy()) prizes += mail["contents"]["d"].num();
    val("mail/collectAll");
    won.insert(prizes);
  }
  EXPECT_EQ(won, (std::set<double>{30, 200, 500, 2000}));
}

TEST_F(OverManyDays, TheGiftCalendarOpensAfterEachLoginUntilTheDaysGiftIsCollected) {
  const auto opens = [&] { return val("player/homeEvent")["signNote"].size() > 0; };
  val("player");
  EXPECT_TRUE(opens());
  EXPECT_FALSE(opens());
  pass(secondsPerDay);
  EXPECT_TRUE(opens()) << "it's a new day";
  val("player");
  EXPECT_TRUE(opens()) << "the player has logged in again";
  val("activity/sign");
  val("player");
  EXPECT_FALSE(opens());
}

TEST_F(OverManyDays, MailWithUncollectedRewardsNeverExpires) {
  for (int mail = 0; mail < 70; ++mail) sendMail(club, "Your Reward", "Well done.", {{"d", 1}});
  pass(9'000 * secondsPerDay);
  val("activity/activityList");
  sendMail(club, "Your Reward", "Well done.", {{"d", 1}});
  pass(-9'000 * secondsPerDay);
  pass(30 * secondsPerDay);  // the player was away
  const double had = club.info["d"].num();
  val("mail/collectAll");
  EXPECT_GE(club.info["d"].num(), had + 71);
}

TEST_F(OverManyDays, TheLadderPaysAnAbsentPlayerForEveryDayHeMissed) {
  const auto earnedIn = [&](int days) {
    const double had = club.info["lp"].num();
    pass(days * secondsPerDay);
    val("ladder/reward");
    return club.info["lp"].num() - had;
  };
  val("ladder/reward");
  const double aDayOfHonour = earnedIn(1);  // without attacks by others
  EXPECT_EQ(earnedIn(20), 20 * aDayOfHonour) << "a season ends meanwhile";
}

TEST_F(OverManyDays, FinalDuelPointsCannotBeCollectedTwiceOrSpentBeyondShopLimits) {
  val("peak/info");
  club.modeState("peak").set("isRanked", true);
  pass(secondsPerDay);
  val("peak/receivePeakPoint");
  const double paid = club.info["pp"].num();
  EXPECT_GT(paid, 0);
  EXPECT_EQ(ask(server, "peak/receivePeakPoint").refusal, "There are no peak points to collect yet.");
  EXPECT_EQ(club.info["pp"], paid);

  club.info.set("pp", 1e6);
  const Value offer = val("peak/shop")["normalItems"][0]["ID"], row = tables()["PeakStore"][offer],
              one = {{"itemId", offer}, {"num", 1}};
  for (int time = 0; time < row["timesLimit"].toint(); ++time) val("peak/exchangeNormalItem", one);
  EXPECT_EQ(ask(server, "peak/exchangeNormalItem", one).refusal, "You have already bought this offer.");
  EXPECT_EQ(club.info["pp"], 1e6 - row["timesLimit"].num() * row["price"].num());
}

TEST_F(OverManyDays, TheAgentsOffersCanBeRefreshedTenTimesPerDay) {
  val("store/mysteryInfo");
  for (const double left : {99'000, 98'000}) {
    for (int time = 0; time < 10; ++time) val("store/refreshMystery");
    EXPECT_EQ(ask(server, "store/refreshMystery").refusal, "You have no refreshes left today.");
    EXPECT_EQ(club.info["d"], left);
    pass(secondsPerDay);
  }
}

TEST_F(OverManyDays, ThePlayerGetsNoSeasonRewardsForSeasonsHeMissed) {
  constexpr double season = 14;  // in days
  const Value order = club.modeState("ladder")["order"];
  std::swap(order.mutableElements()[0], order.mutableElements()[40]);  // the player leads
  val("peak/info");
  club.modeState("peak").set("isRanked", true);
  val("mail/collectAll");
  val("ladder/reward");
  const double aDayOfHonour = (pass(secondsPerDay), val("ladder/info")["rewardPoint"].num());
  pass(20 * 365 * secondsPerDay);
  val("mail/");
  pass(secondsPerDay);  // so the date counts as correct
  EXPECT_EQ(std::ranges::count(val("mail/").elements(), "The Season Is Over",
                               [](const Value& mail) { return mail["title"].text(); }),
            2)
      << "must pay only the seasons in which the player was active";
  EXPECT_LE(val("ladder/info")["rewardPoint"].num(), season * aDayOfHonour);
  EXPECT_LE(val("peak/info")["peakRewardPoint"].num(),
            (season + 1) * tables()["PeakRewardNum"][0]["peakPoint"].num());
}

TEST_F(OverManyDays, TheLadderKeepsTheRankingsOfItsLastFiveSeasons) {
  for (int season = 0; season < 8; ++season, pass(14 * secondsPerDay)) val("ladder/info");
  const Value ids = val("ladder/rankList")["list"];
  EXPECT_EQ(ids, Value::list({9, 8, 7, 6, 5}));
  for (const Value& id : ids.items()) EXPECT_EQ(val("ladder/rank", {{"season", id}})["rank"].size(), 41u);
  EXPECT_EQ(val("ladder/seasonReward")["seasonName"], 10);
}

// The player visits his club every day for two months. At five starts the computer shows a wrong date for a
// minute. In the end the club must be the same as without wrong dates.
TEST_F(OverManyDays, AWrongDateAtStartupDoesNotChangeTheClub) {
  const double begins = c.host().time.unixTime;
  const auto clubAfter = [&](std::vector<double> wrong) {
    c.host().time.unixTime = begins;
    const TrialClub club{40};
    GameServer server;
    club.serve(server);
    ask(server, "activity/buyGrowthPlan", {{"type", "GrowthPlan"}});
    for (int day = 1; day <= 60; ++day) {
      const double morning = begins + day * secondsPerDay;
      if (day % 12 == 0) {
        c.host().time.unixTime = wrong.empty() ? morning : wrong.back();
        if (!wrong.empty()) wrong.pop_back();
        for (const char* path : {"player", "mail/", "ladder/info"}) ask(server, path);
      }
      c.host().time.unixTime = morning + secondsPerMinute;
      for (const char* path : {"activity/sign", "ladder/reward", "peak/receivePeakPoint", "mail/collectAll"})
        ask(server, path);
    }
    const Value state = club.state.clone();
    // `clock` and `today` contain the times of requests
    for (const char* apart : {"clock", "today"}) state.take(apart);
    return state;
  };
  const Value right = clubAfter({}), other = clubAfter({0, 1.45e9, 0, 1.46e9, 0});
  for (const auto& [mode, state] : right.entries())
    EXPECT_EQ(toJson(other[mode]), toJson(state)) << mode.text();
}

TEST_F(OverManyDays, OnlyTheTwentyLatestFriendlyMatchesAreKept) {
  val("friends/accept", {{"pid", "manager31"}});
  for (int match = 0; match < 25; ++match) {
    val("friends/match", {{"pid", "manager31"}});
    winMatch();
  }
  const Value records = val("friends/listRecords");
  EXPECT_EQ(records.size(), 20u);
  for (const auto& [id, record] : records.entries())
    EXPECT_EQ(val("friends/video", {{"videoID", id}})["result"]["player"]["score"], 1);
}

}  // namespace
}  // namespace club
