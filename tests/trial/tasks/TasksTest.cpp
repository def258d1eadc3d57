// Daily gifts, and rewards for purchases on later days.
#include <gtest/gtest.h>

#include "core/Format.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "support/TimeZone.h"
#include "trial/Matches.h"
#include "trial/Timers.h"
#include "trial/TrialClub.h"
#include "trial/story/Story.h"

namespace club {
namespace {

constexpr const char* supremeCard = "com.pellory.manager.item_month";

struct TrialTasks : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{20};

  TrialTasks() { club.serve(server); }
  void pass(double seconds) { c.host().time.unixTime += seconds; }

  Value task(const char* id, const char* group = "Daily") {
    for (const Value& chain : ask(server, "reward/info").val["list"][group].items())
      for (const Value& each : chain["list"].items())
        if (each["rewardID"].text() == id) return each;
    return {};
  }
  std::string receive(const char* id) { return ask(server, "reward/receive", {{"rewardID", id}}).refusal; }
  void pay(const char* order, const char* product) {
    const Value id = ask(server, order, {{"product", product}}).val["order_id"];
    ASSERT_EQ(ask(server, "pay/test", {{"orderID", id}}).refusal, "");
  }
  double diamonds() const { return club.info["d"].num(); }
  double count(const char* item) const {
    for (const Value& each : club.player["item"].items())
      if (each["id"].text() == item) return each["num"].num();
    return 0;
  }
};

TEST_F(TrialTasks, AMonthCardGivesThirtyDailyGifts) {
  EXPECT_EQ(receive("601"), "Finish this task first.");
  EXPECT_EQ(task("601")["remainDays"], 0) << "so that the task leads to the month card";
  pay("pay/init", "trial.month");
  const double had = diamonds();
  int paid = 0;
  for (int each = 0; each < 35; ++each, pass(secondsPerDay)) {
    EXPECT_EQ(task("601")["remainDays"], std::max(0, 30 - each));
    if (receive("601").empty()) ++paid;
    EXPECT_NE(receive("601"), "") << "once a day";
  }
  EXPECT_EQ(paid, 30);
  EXPECT_EQ(diamonds(), had + 30 * 100);
}

TEST_F(TrialTasks, ReachingALadderRankCompletesACarnivalTask) {
  const auto climb = [&]() -> Value {
    for (const Value& each : ask(server, "activity/activityBeginnerCarnival").val["list"]["list"].items())
      if (each["value"]["ID"] == "801") return each;  // for rank 15,000
    return {};
  };
  EXPECT_EQ(climb()["status"], -1) << "the player hasn't played on the ladder yet";
  const Value rival = (*ask(server, "ladder/info").val["rivals"].entries().begin()).key;
  ask(server, "ladder/start", {{"pid", rival}});
  planResult(club, 1, 0);
  ask(server, "match/match");
  EXPECT_EQ(climb()["status"], 0);
  EXPECT_EQ(climb()["value"]["value"], ask(server, "ladder/info").val["rank"]);
}

TEST_F(TrialTasks, UncollectedCarnivalRewardsArriveByMailWhenTheCarnivalEnds) {
  const auto carnival = [&] { return ask(server, "activity/activityBeginnerCarnival").val["list"]; };
  carnival();
  pass(7 * secondsPerDay);
  ask(server, "activity/receive", {{"type", "BeginnerCarnival"}, {"id", carnival()["list"][0]["subID"]}});
  ask(server, "activity/activityBeginnerCarnivalTotal", {{"id", carnival()["option"][0]["ID"]}});
  double money = club.info["m"].num(), expectedDiamonds = diamonds();
  int doneCount = 0;
  const auto expect = [&](const Value& reward) {
    money += reward["contents"]["m"].num();
    expectedDiamonds += reward["contents"]["d"].num();
  };
  for (const Value& task : carnival()["list"].items()) {
    doneCount += task["status"] != -1;
    if (task["status"] == 0) expect(task);
  }
  for (const Value& milestone : carnival()["option"].items())
    if (!milestone.has("status") && milestone["condition"].num() <= doneCount) expect(milestone);
  ASSERT_GT(expectedDiamonds, diamonds());

  pass(secondsPerDay);
  for (int visit = 0; visit < 2; ++visit, pass(secondsPerDay))
    for (const Value& mail : ask(server, "mail/").val.items())
      if (mail["title"] == "Beginners' Carnival") ask(server, "mail/collect", {{"mid", mail["mid"]}});
  EXPECT_EQ(diamonds(), expectedDiamonds);
  EXPECT_EQ(club.info["m"], money);
}

TEST_F(TrialTasks, ReturningTheNextDayCompletesTheSeeYouTomorrowTask) {
  constexpr const char* seeYouTomorrow = "2306";
  ask(server, "reward/info");
  EXPECT_EQ(receive(seeYouTomorrow), "Finish this task first.");
  pass(secondsPerDay);
  EXPECT_EQ(receive(seeYouTomorrow), "");
}

// A player who comes in the evening and the next morning has come on two days.
TEST_F(TrialTasks, ANewClubsSecondDayBeginsAtMidnightNotAfter24Hours) {
  const auto days = [&] {
    return std::pair(ask(server, "activity/sevenDayLogin").val["list"]["value"].toint(),
                     ask(server, "activity/activityBeginnerCarnival").val["list"]["beginDate"].toint());
  };
  const auto carnivalLeft = [&] {
    return ask(server, "activity/activityBeginnerCarnival").val["list"]["remainTime"].num();
  };
  pass(20 * secondsPerHour);
  EXPECT_EQ(days(), std::pair(1, 1));
  pass(secondsUntilTomorrow(club) - secondsPerHour);
  EXPECT_EQ(days(), std::pair(1, 1));
  EXPECT_EQ(carnivalLeft(), 7 * secondsPerDay + secondsPerHour);
  pass(2 * secondsPerHour);
  EXPECT_EQ(days(), std::pair(2, 2));
  pass(7 * secondsPerDay);
  EXPECT_EQ(carnivalLeft(), 0);
}

TEST_F(TrialTasks, ASecondMonthCardExtendsTheFirst) {
  pay("pay/init", "trial.month");
  for (int day = 0; day < 10; ++day, pass(secondsPerDay)) receive("601");
  pass(10 * secondsPerDay);
  pay("pay/init", "trial.month");
  EXPECT_EQ(task("601")["remainDays"], 50) << "uncollected gifts must remain";
  EXPECT_EQ(task("602")["remainDays"], 0);
  club.info.set("bkd", 1'000);
  EXPECT_EQ(ask(server, "store/buyGiftBoxByBlackDiamond", {{"product", supremeCard}}).refusal, "");
  EXPECT_EQ(task("602")["remainDays"], 30);
  const double had = count("20101");
  EXPECT_EQ(receive("602"), "");
  EXPECT_EQ(count("20101"), had + 1);
}

TEST_F(TrialTasks, ANewClubCanSpendFiveYuanADay) {
  const auto refusalOf = [&](const char* product) {
    return ask(server, "pay/init", {{"product", product}}).refusal;
  };
  club.info.set("c_t", club.now());
  EXPECT_EQ(refusalOf("trial.diamonds_980"), "") << "a club that started at a higher level can buy anything";
  club.state.set("payments", TrialClub(1).state["payments"]);
  EXPECT_EQ(refusalOf("trial.diamonds_980"), "You get ¥ 5 a day in this trial, and you have ¥ 5 left.");
  pay("pay/init", "trial.diamonds_300");
  EXPECT_EQ(refusalOf("trial.diamonds_60"), "You get ¥ 5 a day in this trial, and you have ¥ 0 left.");
  pass(3 * secondsPerDay);
  EXPECT_EQ(refusalOf("trial.diamonds_980"), "") << "unspent money remains";
}

TEST_F(TrialTasks, TheFirstRechargeGiftIsGivenOnlyOnce) {
  const Value offers = ask(server, "activity/activityList").val["list"];
  const auto promised =
      std::ranges::find(offers.elements(), "FirstPay", [](const Value& each) { return each["type"].text(); });
  const Value gift = (*promised)["list"][0]["contents"].clone();
  ask(server, "mail/collectAll");
  const double money = club.info["m"].num();
  for (const char* product : {"trial.diamonds_60", "trial.diamonds_300"}) pay("pay/init", product);
  const double had = diamonds();
  ask(server, "mail/collectAll");
  EXPECT_EQ(club.info["m"].num(), money + gift["m"].num());
  EXPECT_EQ(diamonds(), had + gift["d"].num());
  EXPECT_GT(gift["d"].num(), 0);
}

TEST_F(TrialTasks, TheSupremeCardCanBeBoughtOnlyOncePerEvent) {
  club.info.set("bkd", 1'000);
  const auto buy = [&] {
    return ask(server, "store/buyGiftBoxByBlackDiamond", {{"product", supremeCard}}).refusal;
  };
  EXPECT_EQ(buy(), "");
  double secondsLeft = 0;
  for (const Value& offer : ask(server, "store/giftBox").val["list"].items())
    if (offer["ID"] == supremeCard) secondsLeft = offer["lastTime"].num();
  for (const double wait : {0.0, secondsLeft - 1}) {
    pass(wait);
    EXPECT_EQ(buy(), "You can't buy any more of these.") << wait;
  }
  pass(1);
  EXPECT_EQ(buy(), "");
  EXPECT_EQ(club.info["bkd"], 1'000 - 2 * 120);
}

TEST_F(TrialTasks, ThePlayerCanCollectMealsAtNoonAndInTheEvening) {
  constexpr int waits = 0;
  pass((24 - dateTimeOf(c.host().time.unixTime).hour) * secondsPerHour);
  std::vector<int> served;
  for (int now = 0; now < 24; ++now, pass(secondsPerHour))
    for (const char* meal : {"703", "704"})
      if (task(meal)["state"] == waits) served.push_back(now);
  EXPECT_EQ(served, (std::vector{12, 13, 18, 19}));
  pass(12 * secondsPerHour);
  club.info.set("sp", 200);
  EXPECT_EQ(receive("703"), "");
  EXPECT_NE(receive("703"), "");
  EXPECT_EQ(club.info["sp"], 260);
}

// In New York, the second dinner begins less than 24 hours after the first has ended, on the same day in UTC.
TEST_F(TrialTasks, DinnerCanBeCollectedEveryEveningInThePlayersTimeZone) {
  const TimeZone newYork("America/New_York");
  const DateTime now = dateTimeOf(c.host().time.unixTime);
  pass((24 - now.hour + 19.5) * secondsPerHour - now.minute * secondsPerMinute);
  EXPECT_EQ(receive("704"), "");
  pass(23 * secondsPerHour);
  EXPECT_EQ(receive("704"), "");
  EXPECT_NE(receive("704"), "") << "once a day";
}

TEST_F(TrialTasks, DailyTicketsAndEnergyPurchasesDependOnTheVipLevel) {
  for (const int level : {0, 1, 14}) {
    const Value vip = tables()["VIP"][level];
    club.info["vip"].set("lvl", level);
    const double had = count("2");
    EXPECT_EQ(receive("702"), "");
    EXPECT_EQ(count("2"), had + vip["sweepItem"].num());
    club.info.set("d", 100'000);
    int bought = 0;
    while (ask(server, "user/buySP").refusal.empty()) ++bought;
    EXPECT_EQ(bought, vip["buyEnergy"].toint());
    pass(secondsPerDay);
  }
}

TEST_F(TrialTasks, DefeatsAndUnchangedFormationsDoNotCountTowardsBeginnersTasks) {
  const auto value = [&](const char* id) { return task(id, "New")["value"].num(); };
  reach(club, "Q101");
  const double won = value("2301");
  ask(server, "quest/accept", {{"qid", "Q101"}});
  EXPECT_EQ(value("2301"), won) << "that match isn't over";
  planResult(club, 0, 1);
  ask(server, "match/match");
  EXPECT_EQ(value("2301"), won) << "a defeat must not count";
  ask(server, "quest/accept", {{"qid", "Q101"}});
  planResult(club, 1, 0);
  ask(server, "match/match");
  EXPECT_EQ(value("2301"), won + 1);

  const Value team = club.reply()["teams"]["teams"][0].clone();
  team.set("ptid", team.take("tid"));
  ask(server, "team/save", team);
  EXPECT_EQ(value("2304"), 0);
  team.set("ptid", 1);  // another team than the active one
  team.add("formationID", 1);
  ask(server, "team/save", team);
  EXPECT_EQ(value("2304"), 1);
}

TEST_F(TrialTasks, SingleAndTenfoldDrawsBothCountTowardsTheDailyTask) {
  club.info.set("d", 50'000);
  for (const char* draw : {"store/one", "store/ten"}) {
    pass(secondsPerDay);
    EXPECT_EQ(task("719")["value"], 0);
    EXPECT_EQ(ask(server, draw, {{"id", "A1"}}).refusal, "");
    EXPECT_EQ(task("719")["value"], 1) << draw;
    ask(server, draw, {{"id", "A1"}});
    EXPECT_EQ(task("719")["value"], 1) << "the counter stops at its target";
  }
}

TEST_F(TrialTasks, SkippedDrillsCountTowardsTasksButSkippedQuizzesDoNot) {
  const Value defender = club.card("Ardoisier4", {.lvl = 20, .upgrade = 3});
  const auto skip = [&](const char* game) {
    EXPECT_EQ(ask(server, "littleGame/sweep", {{"gameID", game}, {"pcid", defender["pcid"]}}).refusal, "");
  };
  skip("501");
  EXPECT_EQ(task("716")["value"], 0);
  skip("301");
  skip("301");
  EXPECT_EQ(task("716")["value"], 2);
  EXPECT_EQ(task("2312", "New")["value"], 1);
}

TEST_F(TrialTasks, AbandonedMatchesDoNotCountTowardsTasks) {
  ask(server, "friends/request", {{"pidArray", Value::list({{{"pid", "manager3"}}})}});
  const Value stage = {{"qid", "Q101"}}, rival = {{"pid", "manager3"}};
  for (const auto& [id, group, begins, body] :
       {std::tuple{"711", "Daily", "quest/accept", stage}, {"2309", "New", "friends/match", rival}}) {
    const auto counted = [&] { return task(id, group)["value"].num(); };
    const auto end = [&](bool isGivenUp) {
      planResult(club, 1, 0);
      ask(server, "match/match", {{"ops", Value::record()}, {"isGiveUp", isGivenUp}});
    };
    const double before = counted();
    ask(server, begins, body);
    EXPECT_EQ(counted(), before) << "the player may still give up";
    end(true);
    EXPECT_EQ(counted(), before) << "a match that was given up must not count";
    ask(server, begins, body);
    end(false);
    EXPECT_EQ(counted(), before + 1);
  }
}

TEST_F(TrialTasks, TheLastDailyTaskCountsTheOtherCompletedTasks) {
  EXPECT_EQ(task("730")["value"], 0);
  ask(server, "team/save", {{"ptid", 0}});
  const Value deeds = club.modeState("deeds");
  for (const char* path : {"quest/accept", "league/start", "ladder/start", "friends/donateSp",
                           "littleGame/play", "transfer/refresh", "card/addExp"})
    deeds.add(path, 10);
  EXPECT_EQ(task("730")["value"], 8) << "story matches are two tasks";
  EXPECT_EQ(receive("730"), "");
}

}  // namespace
}  // namespace club
