// Activities with the trial server.
#include <algorithm>
#include <set>

#include "core/Tables.h"
#include "features/activities/Activity.h"
#include "features/activities/Kinds.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/RealMoney.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "support/TimeZone.h"
#include "tessel/control/ScrollList.h"
#include "trial/ClubClock.h"
#include "trial/Matches.h"

namespace club {
namespace {

struct ActivitiesTest : ClubTest {
  void spend(const char* currency, double amount) {
    club.pay(currency, amount);
    logInAgain();
    PlayerInfoModel().setDiamond(diamonds());  // as a purchase would
    waitUntilIdle();
  }
  void recharge(double paid) {
    club.info["vip"].add("d", paid);
    club.info.add("d", paid);
    logInAgain();
    PlayerInfoModel().setDiamond(club.info["d"].num());
    waitUntilIdle();
  }
  // The club is founded at the first moment, and the player buys diamonds at the second.
  void rechargeDuringTopUpSeries(double foundedAt, double rechargesAt) {
    club.modeState("activities").clear();
    club.state.set(clockKey, {{"date", foundedAt}, {"now", foundedAt}});
    for (const double moment : {foundedAt, rechargesAt}) {
      c.host().time.unixTime = moment;
      open(Activities, "MultiSerialPay");
    }
    recharge(60);
  }
  void claim(const std::string& row) {
    tap(row + "/rewardBtn");
    leaveReward();
    EXPECT_TRUE(c.isVisible(row + "/finishIcon")) << row;
    EXPECT_FALSE(c.isVisible(row + "/rewardBtn")) << row;
  }
  static size_t indexOf(const char* kind) {
    const auto all = activities::all();
    const auto found = std::ranges::find(all, kind, &activities::Activity::kind);
    EXPECT_NE(found, all.end()) << kind;
    return static_cast<size_t>(found - all.begin());
  }
  // Scrolls to an activity's tab, and returns its name
  std::string tabOf(const char* kind) {
    static_cast<ScrollList&>(*c.find("tabs")).scrollToCellImmediate(indexOf(kind));
    return "tabs/" + std::to_string(indexOf(kind));
  }
  void leaveReward() {
    c.back();
    waitUntilIdle();
  }
};

TEST_F(ActivitiesTest, EveryKindOfActivityCanBeOpened) {
  std::set<std::string> kinds;
  for (const Value& activity : ask(server, "activity/activityList").val["list"].items())
    kinds.insert(activity["type"].text());
  EXPECT_EQ(kinds.size(), std::size(activities::activityKinds));
  for (const std::string& kind : kinds) {
    open(Activities, kind);
    const auto& page = c.find("contentArea")->children();
    ASSERT_EQ(page.size(), 1U) << kind;
    EXPECT_EQ(scenes().curSceneInfo()->ctrl->stateToSave(), kind);
    EXPECT_TRUE(activities::findKind(kind).name == kind) << kind << " is unknown here";
    c.back();
    waitUntilIdle();
  }
}

TEST_F(ActivitiesTest, TheScreenReopensOnTheLastViewedTab) {
  open(Home);
  dialogs().closeScreenDialogs();  // closes the sign-in page
  tap("btnActivity");
  EXPECT_TRUE(c.isVisible("tabs/0/selected"));
  EXPECT_EQ(c.text("tabs/0/label"), "Sign In");
  EXPECT_EQ(requestCount("activity/read"), 0) << "the calendar isn't new";
  const std::string plan = tabOf("GrowthPlanLevel"), recharge = tabOf("FirstPay");
  tap(plan + "/btnTouch");
  EXPECT_EQ(c.text("titleTxt"), "Invest in your club");
  EXPECT_EQ(lastRequest("activity/read"), (Value{{"type", "GrowthPlanLevel"}, {"id", 1}}));
  EXPECT_FALSE(c.isVisible(plan + "/redPoint"));
  tap(recharge + "/btnTouch");
  EXPECT_EQ(lastRequest("activity/read")["id"], 1) << "ids are counted per kind";
  tap(plan + "/btnTouch");
  EXPECT_FALSE(c.isVisible(recharge + "/redPoint")) << "it is new only once";
  c.back();
  waitUntilIdle();
  open(Activities);
  EXPECT_TRUE(c.isVisible(tabOf("GrowthPlanLevel") + "/selected"));
  EXPECT_EQ(requestCount("activity/read"), 2) << "they have been seen";
}

TEST_F(ActivitiesTest, ActivitiesWithRewardsToCollectComeFirstOnTheNextVisit) {
  constexpr const char* spending = "CumulativeConsume";
  open(Activities, spending);
  const size_t before = indexOf(spending);
  EXPECT_GT(before, indexOf("PowerTarget"));
  EXPECT_GT(indexOf("FirstPay"), indexOf("WorldBoss")) << "offers that cost something come last";
  spend("d", 200);
  EXPECT_EQ(indexOf(spending), before) << "tabs must not move under the player's finger";
  open(Activities);
  EXPECT_LT(indexOf(spending), indexOf("PowerTarget"));
}

TEST_F(ActivitiesTest, SpendingEnoughDiamondsEarnsARewardOnlyOnce) {
  open(Activities, "CumulativeConsumeSelf");
  EXPECT_EQ(c.text("rewards/0/text"), "0/100") << c.tree();
  EXPECT_FALSE(c.isVisible("rewards/0/rewardBtn"));
  EXPECT_EQ(c.text("contentArea/time").substr(0, 11), "Time left: ");

  spend("d", 120);
  EXPECT_EQ(c.text("rewards/0/text"), "100/100") << "the page is updated";
  const double had = money();
  server.once("activity/cumulativeConsume", {.fault = ConnectionFault::ReplyLost});
  tap("rewards/0/rewardBtn");
  tap("button1");  // sends the request again
  leaveReward();
  EXPECT_EQ(money(), had + 50'000);
  EXPECT_TRUE(c.isVisible("rewards/0/finishIcon"));
  EXPECT_FALSE(c.isVisible("rewards/1/finishIcon"));
}

TEST_F(ActivitiesTest, SignInRewardsAreGrantedOnceDespiteALostReply) {
  open(Activities, "Sign");
  const double had = money();
  server.once("activity/sign", {.fault = ConnectionFault::ReplyLost});
  tap("btnSign");
  tap("button1");  // sends the request again
  leaveReward();
  EXPECT_EQ(money(), had + 20'000);
  EXPECT_EQ(c.text("totalSign"), "1");
  EXPECT_EQ(c.text("signText"), "Signed In");
  tap("btnSign");
  EXPECT_EQ(requestCount("activity/sign"), 2) << "the player can sign in only once a day";
}

TEST_F(ActivitiesTest, SelectingAnotherActivityEndsASpinOfTheWheel) {
  open(Activities, "LuckWheel");
  c.tapNow("btnStartWheel");
  c.seconds(0.5);
  ASSERT_TRUE(c.isVisible("spinning..."));
  for (const char* kind : {"TimeLimitSnatch", "LuckWheel"}) {
    tap(tabOf(kind) + "/btnTouch");
    if (c.has("rewardBox")) leaveReward();
  }
  EXPECT_FALSE(c.isVisible("spinning...")) << c.tree();
}

TEST_F(ActivitiesTest, TheDailyGiftCanBeCollectedAgainTheNextDay) {
  open(Activities, "DailyLogin");
  const double had = money();
  claim("contentArea");
  EXPECT_EQ(money(), had + 15'000);
  c.back();
  c.host().runFrame(secondsPerDay);
  waitUntilIdle();
  open(Activities, "DailyLogin");
  claim("contentArea");
  EXPECT_EQ(money(), had + 30'000);
}

TEST_F(ActivitiesTest, AGrowthPlanIsPaidForOnlyOnceDespiteALostReply) {
  club.info.set("d", 499);
  logInAgain();
  open(Activities, "GrowthPlanLevel");
  EXPECT_EQ(c.text("goPayBtnText"), "Buy for 500 diamonds");
  EXPECT_EQ(c.text("rewards/2/text"), "Squad level 30 (now 20)");
  tap("goPayBtn");
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Get more now?");
  tap("button1");
  EXPECT_EQ(requestCount("activity/buyGrowthPlan"), 0);

  recharge(1);
  server.once("activity/buyGrowthPlan", {.fault = ConnectionFault::ReplyLost});
  const size_t place = indexOf("GrowthPlanLevel");
  tap("goPayBtn");
  tap("button1");
  EXPECT_EQ(indexOf("GrowthPlanLevel"), place) << "tabs must not move under the player's finger";
  EXPECT_EQ(diamonds(), 0);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 0);
  EXPECT_EQ(c.text("goPayBtnText"), "Bought");
  tap("goPayBtn");
  EXPECT_FALSE(c.has("MessageBox")) << "there is nothing more to pay";
  claim("rewards/0");
  claim("rewards/1");
  EXPECT_FALSE(c.isVisible("rewards/2/rewardBtn"));
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 300);
}

TEST_F(ActivitiesTest, TheLastRewardStaysOnScreenAlthoughItsActivityEnds) {
  const Value row = {{"subID", 1}, {"status", 0}, {"contents", {{"m", 5}}}};
  const Value plan = {{"type", "GrowthPlan"}, {"isBuy", true}, {"list", Value::list({row})}};
  server.on("activity/activityList", {.val = {{"list", Value::list({plan})}}});
  server.on("activity/firstPay", {.val = {{"contents", {{"m", 5}, {"addm", 5}}}}});
  open(Activities, "GrowthPlan");
  server.on("activity/activityList", {.val = {{"list", Value::list({{{"type", "FirstPayReset"}}})}}});
  tap("rewardBtn");
  EXPECT_TRUE(c.has("Congratulations")) << c.tree();
  EXPECT_FALSE(c.has("rewards"));
}

TEST_F(ActivitiesTest, AnEmptyReplyDoesNotMarkARewardAsCollected) {
  const auto offer = [](const char* kind) -> Value {
    const Value contents = {{"card", Value::list({{{"id", "Acudim4"}}})}, {"m", 5}};
    const Value row = {{"subID", 3}, {"status", 0}, {"contents", contents}};
    return {{"type", kind}, {"isBuy", true}, {"list", Value::list({row})}};
  };
  server.on("activity/activityList",
            {.val = {{"list", Value::list({offer("GrowthPlan"), offer("TimeLimitLetter")})}}});
  server.on("activity/firstPay", {});
  server.on("activity/activityTimeLimitChallengeReceiveReward", {});
  open(Activities, "GrowthPlan");
  tap("rewardBtn");
  EXPECT_TRUE(c.isVisible("rewards/0/rewardBtn"));
  open(Activities, "TimeLimitLetter");
  tap("checkInfoBtn");
  tap("replyBtn");
  dialogs().closeScreenDialogs();
  EXPECT_FALSE(c.isVisible("letters/0/answered"));
}

TEST_F(ActivitiesTest, GiftBoxesSellOutAtTheirDailyLimit) {
  open(Activities, "TimeLimitGiftBag");
  EXPECT_EQ(c.text("boxes/0/limitTxt"), "Left today: 2/2") << "the lowest id comes first";
  EXPECT_TRUE(c.isVisible("boxes/1/oldPriceTxt"));
  EXPECT_FALSE(c.isVisible("boxes/0/oldPriceTxt"));
  const double had = diamonds();
  tap("boxes/0/buyBtn");
  tap("plusBtn");
  tap("purchaseBtn");
  leaveReward();
  EXPECT_EQ(lastRequest("activity/buyGiftBag"), (Value{{"idBox", 1}, {"num", 2}}));
  EXPECT_EQ(diamonds(), had - 120);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had - 120);
  EXPECT_EQ(c.text("boxes/0/limitTxt"), "Left today: 0/2");
  tap("boxes/0/buyBtn");
  EXPECT_EQ(c.toast(), "You can't buy any more of these.");
}

TEST_F(ActivitiesTest, CupRoundsUnlockInOrder) {
  open(Activities, "TimeLimitChallenge");
  EXPECT_EQ(c.text("levels/0/btnTxt"), "Round 1");
  tap("levels/1");
  EXPECT_TRUE(c.isVisible("challengeBtn/notYet"));
  tap("challengeBtn");
  EXPECT_EQ(c.toast(), "Beat the previous level first.");
  tap("levels/0");
  EXPECT_FALSE(c.isVisible("challengeBtn/notYet"));
  planResult(club, 2, 0);
  tap("challengeBtn");
  open(Activities, "TimeLimitChallenge");  // the screen after a match
  const double had = diamonds();
  claim("contentArea");
  EXPECT_EQ(diamonds(), had + 10);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 10);
  EXPECT_FALSE(c.isVisible("challengeBtn"));
  open(Activities, "TimeLimitChallenge");
  EXPECT_TRUE(c.isVisible("challengeBtn")) << "the next round must be open";
}

TEST_F(ActivitiesTest, PowerTargetLevelsUnlockInOrder) {
  open(Activities, "PowerTarget");
  EXPECT_EQ(c.text("levels/0/btnTxt"), "Level 1");
  EXPECT_EQ(c.text("powerTxt").substr(0, 14), "Power needed: ");
  planResult(club, 1, 0);
  tap("challengeBtn");
  open(Activities, "PowerTarget");
  claim("contentArea");
  tap("levels/6");
  tap("challengeBtn");
  EXPECT_EQ(c.toast(), "Beat the previous level first.");
}

TEST_F(ActivitiesTest, AfterLosingAPowerTargetMatchThePlayerMustWaitToRetry) {
  open(Activities, "PowerTarget");
  EXPECT_EQ(c.text("recovery"), "");
  planResult(club, 0, 1);
  tap("challengeBtn");
  open(Activities, "PowerTarget");
  EXPECT_EQ(c.text("recovery").substr(0, 32), "Your team will be ready again in") << c.tree();
  EXPECT_FALSE(c.isVisible("challengeBtn"));
  c.host().runFrame(600);
  waitUntilIdle();
  EXPECT_EQ(c.text("recovery"), "");
  EXPECT_TRUE(c.isVisible("challengeBtn"));
}

TEST_F(ActivitiesTest, ATeamWithExactlyTheTargetPowerCanPlay) {
  const double power = PlayerTeamsModel().getTotalPower();
  for (const int more : {1, 0}) {
    const Value level = {{"subID", 1}, {"status", -1}, {"value", power + more}};
    server.once(
        "activity/activityList",
        {.val = {{"list", Value::list({{{"type", "PowerTarget"}, {"list", Value::list({level})}}})}}});
    open(Activities, "PowerTarget");
    tap("challengeBtn");
    EXPECT_EQ(requestCount("activity/activityTimeLimitChallengeFight"), more == 0);
  }
}

TEST_F(ActivitiesTest, AFootballerJoinsWhenHisLetterIsAnswered) {
  open(Activities, "TimeLimitLetter");
  EXPECT_EQ(c.text("letters/0/progressText"), "1/1");
  EXPECT_EQ(c.text("letters/1/progressText"), "0/1");
  tap("letters/0/checkInfoBtn");
  tap("replyBtn");
  leaveReward();
  EXPECT_TRUE(PlayerCardsMapModel().ownsCard("Olivanca3"));
  EXPECT_TRUE(c.isVisible("letters/0/answered"));
  EXPECT_FALSE(c.isVisible("letters/1/answered"));
  EXPECT_EQ(c.text("letters/1/progressText"), "1/1") << "the second letter asks for him";
}

TEST_F(ActivitiesTest, NoTwoLettersOrGiftsOfferTheSameFootballer) {
  const Value rewards = ask(server, "activity/sevenDayLogin").val["list"]["list"].clone();
  const size_t giftCount = rewards.size(), eventCount = 8;
  for (size_t event = 0; event < eventCount; ++event, c.host().time.unixTime += 14 * secondsPerDay)
    for (const Value& activity : ask(server, "activity/activityList").val["list"].items())
      if (activity["type"] == "TimeLimitLetter")
        for (const Value& letter : activity["list"].items()) rewards.push(letter);
  EXPECT_EQ(rewards.size(), giftCount + 2 * eventCount);
  for (const auto& [id, letter] : tables()["Letter"].entries()) rewards.push(letter);
  std::set<std::string> footballers;
  for (const Value& reward : rewards.items())
    for (const Value& card : reward["contents"]["card"].items())
      EXPECT_TRUE(footballers.insert(tables()["Card"][card["id"]]["baseID"].text()).second)
          << card["id"].text();
  EXPECT_GT(footballers.size(), tables()["Letter"].size());
}

TEST_F(ActivitiesTest, ARebateCanBeCollectedAfterTheSpendingPeriodEnds) {
  club.pay("m", 1'005);
  open(Activities, "BelatedGift");
  EXPECT_EQ(c.text("rebates/1/value"), "x101");
  EXPECT_FALSE(c.isVisible("rebates/1/rewardBtn")) << "the player may still spend more";
  c.host().time.unixTime += 5 * secondsPerDay;
  logInAgain();
  open(Activities, "BelatedGift");
  EXPECT_FALSE(c.isVisible("rebates/0/rewardBtn")) << "no diamonds were spent";
  const double had = money();
  claim("rebates/1");
  EXPECT_EQ(money(), had + 101);
}

TEST_F(ActivitiesTest, ARechargeCountsOnlyTowardsTheSameDaysGoal) {
  open(Activities, "SerialPay");
  EXPECT_TRUE(c.isVisible("cells/2/today") && !c.isVisible("cells/1/today")) << c.tree();
  EXPECT_FALSE(c.isVisible("cells/2/finish"));
  recharge(60);
  EXPECT_TRUE(c.isVisible("cells/2/finish"));
  EXPECT_FALSE(c.isVisible("cells/1/finish"));
  claim("rewards/0");
  c.back();
  waitUntilIdle();

  open(Activities, "MultiSerialPay");
  EXPECT_EQ(c.text("cumulativePayTxt"), "Diamonds bought today: 60");
  EXPECT_TRUE(c.isVisible("cells/0/finish") && c.isVisible("cells/0/redPoint"));
  EXPECT_FALSE(c.isVisible("cells/1/finish"));
  EXPECT_EQ(c.text("rewards/1/text"), "Days with 60 diamonds bought: 1/5");
  tap("cells/1/btnTouch");
  EXPECT_EQ(c.text("rewards/0/text"), "Days with 300 diamonds bought: 0/1");
  tap("historyBtn");
  EXPECT_THAT(c.text("contentTxt"), testing::HasSubstr(": 60 diamonds"));
}

// Each day of an event lasts 24 hours. After the clocks have gone forward, a day ends at one o'clock, so half
// an hour after midnight it is still the day before.
TEST_F(ActivitiesTest, EventDaysLast24HoursEvenWhenTheClocksChange) {
  const TimeZone berlin("Europe/Berlin");
  constexpr double noonBefore = 1'774'695'600, afterMidnight = noonBefore + 35.5 * secondsPerHour;
  rechargeDuringTopUpSeries(noonBefore, afterMidnight);
  EXPECT_EQ(c.text("cumulativePayTxt"), "Diamonds bought today: 60");
  open(Activities, "SerialPay");
  EXPECT_TRUE(c.isVisible("cells/3/today") && c.isVisible("cells/3/finish")) << c.tree();
}

// After the clocks have gone back, the last day has 25 hours.
TEST_F(ActivitiesTest, TheLastDayOfAnEventLastsUntilTheEventEnds) {
  const TimeZone berlin("Europe/Berlin");
  constexpr double firstDay = 1'792'573'200, halfAnHourBeforeTheEnd = 1'793'226'600;
  rechargeDuringTopUpSeries(firstDay, halfAnHourBeforeTheEnd);
  EXPECT_EQ(c.text("cumulativePayTxt"), "Diamonds bought today: 60");
}

// On the first day of a club, an event has already lasted two days.
TEST_F(ActivitiesTest, AClubFoundedAfterAClockChangeSeesTodaysDate) {
  const TimeZone berlin("Europe/Berlin");
  constexpr double noonOnMarch30 = 1'774'864'800, lateOnOctober26 = 1'793'053'800;
  for (const auto& [now, today] :
       {std::pair(noonOnMarch30, "30 March: 60"), {lateOnOctober26, "26 October: 60"}}) {
    rechargeDuringTopUpSeries(now, now);
    open(Activities, "SerialPay");
    EXPECT_TRUE(c.isVisible("cells/2/today")) << c.tree();
    EXPECT_EQ(c.text("cells/2/dateTxt"), today);
  }
}

TEST_F(ActivitiesTest, TheLastDayOfAnEventLastsLongerForATraveller) {
  constexpr double firstDay = 1'780'264'800, tenthEvening = firstDay + 8 * secondsPerDay + secondsPerHour;
  {
    const TimeZone berlin("Europe/Berlin");
    rechargeDuringTopUpSeries(firstDay, firstDay);
  }
  const TimeZone newYork("America/New_York");
  c.host().time.unixTime = tenthEvening;
  open(Activities, "MultiSerialPay");
  recharge(60);
  EXPECT_EQ(c.text("cumulativePayTxt"), "Diamonds bought today: 60");
}

TEST_F(ActivitiesTest, TheServersClockDecidesTheCurrentEventDay) {
  const double now = c.host().time.unixTime;
  const Value event = {{"type", "SerialPay"},
                       {"beginTime", now - 1 * secondsPerDay},
                       {"endTime", now + 5 * secondsPerDay},
                       {"serverTime", now + 2 * secondsPerDay}};
  server.on("activity/activityList", {.val = {{"list", Value::list({event})}}});
  open(Activities, "SerialPay");
  EXPECT_TRUE(c.isVisible("cells/3/today")) << c.tree();
  EXPECT_FALSE(c.isVisible("cells/1/today"));
}

TEST_F(ActivitiesTest, TodaysDiamondsAreShownEvenWithoutAnEndTime) {
  constexpr double now = 20'000 * secondsPerDay;  // in 1970, a missing time could look like a date
  const Value event = {{"type", "MultiSerialPay"},
                       {"beginTime", now - 1.5 * secondsPerDay},
                       {"currTime", now},
                       {"param", Value::list({0, 60})}};
  server.on("activity/activityList", {.val = {{"list", Value::list({event})}}});
  open(Activities, "MultiSerialPay");
  EXPECT_EQ(c.text("cumulativePayTxt"), "Diamonds bought today: 60");
}

TEST_F(ActivitiesTest, CancelledPaymentsDoNotCountAsRecharges) {
  open(Activities, "Sign");
  const RequestResult order = ask(server, "pay/init", {{"product", "trial.diamonds_300"}});
  ask(server, "pay/test", {{"orderID", order.val["order_id"]}});
  ask(server, "pay/init", {{"product", "trial.diamonds_980"}});  // the player cancels this purchase
  sendSafely(Charge_Success);
  waitUntilIdle();
  tap(tabOf("CBTDiamond") + "/btnTouch");
  EXPECT_EQ(c.text("tip"),
            "So far, you have paid ¥5 and received 600 diamonds. You have 300 VIP points and VIP level 2.");
}

TEST_F(ActivitiesTest, VipRewardsForServerWideGoalsHaveTheirOwnTab) {
  open(Activities, "ServerPay");
  EXPECT_EQ(c.text("rewards/3/text"), "Server goal: 4000 diamonds bought");
  claim("rewards/3");
  tap("vip");
  EXPECT_EQ(c.text("rewards/1/text"), "Server goal: 10000 diamonds bought");
  EXPECT_FALSE(c.isVisible("rewards/0/rewardBtn"));
}

TEST_F(ActivitiesTest, BuyingEnergyCountsTowardsTheEnergyEvent) {
  open(Activities, "RewardDouble");
  EXPECT_FALSE(c.isVisible("steps/0/finish"));
  tap("buyStrengthBtn");
  EXPECT_FALSE(c.isVisible("jumpBtn"));
  tap("buyButton");
  EXPECT_TRUE(c.isVisible("steps/0/finish"));
  EXPECT_FALSE(c.isVisible("steps/1/finish"));
  EXPECT_EQ(c.text("buyTimeTxt"), "Energy purchases: 1");
}

TEST_F(ActivitiesTest, ActivitiesOfAnUnknownKindShowTheirDescriptionAndRewards) {
  const Value rewards = Value::record({{"10", {{"subID", 10}, {"status", -1}, {"conditionDesc", "last"}}},
                                       {"2", {{"subID", 2}, {"status", 1}, {"conditionDesc", "second"}}},
                                       {"1", {{"subID", 1}, {"status", 0}, {"conditionDesc", "first"}}}});
  server.on(
      "activity/activityList",
      {.val = {{"list", Value::list({{{"type", "CumulativeLogin"}, {"sort", 2}, {"list", rewards}},
                                     {{"type", "Parade"}, {"name", "Parade"}, {"desc", "All come."}}})}}});
  open(Activities);
  EXPECT_EQ(c.text("tabs/0/label"), "Parade") << "without a place it comes first";
  EXPECT_EQ(c.text("contentArea/desc"), "All come.");
  tap("tabs/1/btnTouch");
  EXPECT_EQ(c.text("rewards/0/text"), "first");
  EXPECT_TRUE(c.isVisible("rewards/1/finishIcon"));
  EXPECT_EQ(c.text("rewards/2/text"), "last");
}

TEST_F(ActivitiesTest, TheDialogOfAnEndedActivityDoesNotReopen) {
  open(Activities, "TimeLimitLetter");
  tap("letters/1/checkInfoBtn");
  open(OwnedCards);
  server.once("activity/activityList", {.val = {{"list", Value::list({{{"type", "FirstPayReset"}}})}}});
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("tabs/0/selected"));
  EXPECT_FALSE(dialogs().topDialog());
}

TEST_F(ActivitiesTest, NewActivitiesAndUncollectedRewardsShowARedDot) {
  server.on("activity/activityList",
            {.val = {{"list", Value::list({{{"type", "Sign"}}, {{"type", "QuizLottery"}, {"id", 3}}})}}});
  const struct {
    int count, stakes;
    bool marks;
  } cases[] = {{-2, 0, true}, {0, 0, true}, {1, 0, false}, {1, 2, true}};
  for (const auto& [count, stakes, marks] : cases) {
    server.pushWithEveryReply({{"activity", {{"QuizLottery", {{"3", count}}}}}, {"lotteryStake", stakes}});
    open(Activities, "Sign");
    EXPECT_EQ(c.isVisible("tabs/1/redPoint"), marks) << count << " and " << stakes;
  }
}

TEST_F(ActivitiesTest, CollectingARewardReloadsTheActivitiesIfTheReplyIsEmpty) {
  open(Activities, "DailyLogin");
  server.once("activity/cumulativeLogin", {.val = Value::record()});
  const int before = requestCount("activity/activityList");
  tap("rewardBtn");
  EXPECT_EQ(requestCount("activity/activityList"), before + 1);
  EXPECT_TRUE(c.isVisible("rewardBtn")) << "the reward must still be waiting";
}

TEST_F(ActivitiesTest, TheServerIsToldOnlyOnceThatANewActivityHasBeenSeen) {
  const auto comes = [this](double time) {
    const Value event = {{"type", "GrowthPlan"}, {"id", 7}, {"beginTime", time}};
    server.on("activity/activityList", {.val = {{"list", Value::list({event})}}});
  };
  comes(1'000);
  server.pushWithEveryReply({{"activity", {{"GrowthPlan", {{"7", 0}}}}}});
  open(Activities, "GrowthPlan");
  EXPECT_EQ(requestCount("activity/read"), 0) << "it isn't new";
  server.pushWithEveryReply({{"activity", {{"GrowthPlan", {{"7", -2}}}}}});
  server.once("activity/read", {.fault = ConnectionFault::ReplyLost});
  for (int visit = 0; visit < 4; ++visit) open(Activities, "GrowthPlan");
  EXPECT_EQ(requestCount("activity/read"), 2) << "the first reply was lost";
  comes(2'000);
  server.on("activity/read", {.delay = 1});  // the player has left before the reply
  for (int visit = 0; visit < 2; ++visit) open(Activities, "GrowthPlan");
  c.seconds(3);
  EXPECT_EQ(requestCount("activity/read"), 3) << "the activity has started again";
}

TEST_F(ActivitiesTest, ACollectedRewardReappearsIfTheServerOffersItAgain) {
  const Value row = {{"subID", 3}, {"status", 0}, {"value", 9}, {"condition", 3}, {"contents", {{"m", 5}}}};
  server.on("activity/activityList",
            {.val = {{"list", Value::list({{{"type", "SkillReward"}, {"list", Value::list({row})}}})}}});
  server.on("activity/receive",
            {.val = {{"contents", {{"m", 5}}}, {"activity", {{"subID", 3}, {"status", 0}}}}});
  open(Activities, "SkillReward");
  tap("rewardBtn");
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("rewards/0/rewardBtn")) << c.tree();
}

TEST_F(ActivitiesTest, TwoActivitiesOfTheSameKindHaveSeparateTabs) {
  const auto parade = [](int id, const char* desc) -> Value {
    return {{"type", "Parade"}, {"id", id}, {"desc", desc}};
  };
  server.on("activity/activityList",
            {.val = {{"list", Value::list({parade(1, "In June."), parade(2, "In July.")})}}});
  for (int visit = 0; visit < 2; ++visit) {
    open(Activities, "Parade1");
    EXPECT_EQ(c.text("contentArea/desc"), "In June.");
    tap("tabs/1/btnTouch");
    EXPECT_EQ(c.text("contentArea/desc"), "In July.");
  }
}

TEST_F(ActivitiesTest, ExpiredRebatesCannotBeCollected) {
  const auto until = [](int end) -> Value {
    return {{"subID", end}, {"status", 0}, {"rebateType", "m"}, {"rebateEndTime", end}};
  };
  const Value event = {
      {"type", "BelatedGift"}, {"serverTime", 100}, {"list", Value::list({until(99), until(100)})}};
  server.on("activity/activityList", {.val = {{"list", Value::list({event})}}});
  open(Activities, "BelatedGift");
  EXPECT_FALSE(c.isVisible("rebates/0/rewardBtn")) << c.tree();
  EXPECT_TRUE(c.isVisible("rebates/1/rewardBtn"));
}

TEST_F(ActivitiesTest, AnActivitysButtonOpensTheRelatedScreen) {
  const struct {
    const char* kind;
    Value base;  // progress in the league
    std::string there;
  } cases[] = {{"FirstPay", {}, "giftBoxItemList"},
               {"FirstPayReset", {}, "chargeContent"},
               {"NewFirstPayReset", {}, "chargeContent"},
               {"TimeLimitMystery", {}, "LeadIntoAid"},
               {"CareerDouble", {{"l_buy", 1}}, "LeagueWelcome"}};
  for (const auto& [kind, base, there] : cases) {
    const Value event = {{"type", kind}, {"base", base}};
    server.on("activity/activityList", {.val = {{"list", Value::list({event})}}});
    open(Activities, kind);
    tap("goToBtn");
    EXPECT_TRUE(c.has(there)) << kind << c.tree();
    dialogs().closeScreenDialogs();
  }
  server.on("activity/activityList", {.val = {{"list", Value::list({{{"type", "CareerDouble"}}})}}});
  open(Activities, "CareerDouble");
  tap("goToBtn");
  EXPECT_THAT(c.toast(), testing::HasSubstr("league")) << "the league is still locked";
}

TEST_F(ActivitiesTest, CollectingADailyGiftMarksItAsCollected) {
  const Value gifts = ask(server, "activity/sevenDayLogin").val["list"];
  open(SevenDays, gifts);
  const double had = PlayerInfoModel().getMoney();
  tap("scrollView/0/claim/rewardBtn");
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 50'000);
  EXPECT_EQ(club.info["m"].num(), had + 50'000);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("scrollView/0/claim/finishIcon")) << c.tree();
}

TEST_F(ActivitiesTest, TheHomeScreensGiftButtonDisappearsAfterTheLastGift) {
  const auto gift = [](int number, int status) -> Value {
    return {{"subID", number},
            {"condition", number},
            {"conditionDesc", number},
            {"status", status},
            {"contents", {{"m", 1}}}};
  };
  const auto show = [&](const Value& gifts) {
    open(SevenDays, Value{{"type", "SevenDayLogin"}, {"value", 9}, {"list", gifts}});
  };
  show(Value::list({gift(1, 1), gift(2, -1), gift(3, 0), gift(4, 0)}));
  std::string order;
  for (int row = 0; row < 4; ++row) order += c.text("scrollView/" + std::to_string(row) + "/dayValue");
  EXPECT_EQ(order, "3421");

  const Value buttons = {{"bcShow", true}, {"sevenDayShow", true}};
  stored::EventButtonVisibility.set(buttons);
  server.on("activity/receive", {.val = {{"contents", {{"m", 1}}}}});
  show(Value::list({gift(1, 0), gift(2, 0)}));
  for (const bool isLast : {false, true}) {
    tap(isLast ? "scrollView/1/claim/rewardBtn" : "scrollView/0/claim/rewardBtn");
    c.back();
    waitUntilIdle();
    EXPECT_EQ(stored::EventButtonVisibility.get(), (Value{{"bcShow", true}, {"sevenDayShow", !isLast}}));
  }
}

}  // namespace
}  // namespace club
