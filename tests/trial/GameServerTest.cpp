// Rules for the replies of all modes.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <stdexcept>

#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/SavedClub.h"
#include "trial/Serve.h"

namespace club {
namespace {

struct TrialServer : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{20};
  const Value stall = club.modeState("stall");

  TrialServer() {
    club.serve(server);
    club.info.set("m", 1000);
    server.on("stall/buy", [this](const Value& body) {
      return sell(club, {.currency = "m",
                         .price = 300 * body["num"].num(),
                         .contents = {{"d", 1}},
                         .count = body["num"].toint(),
                         .record = stall,
                         .limit = 3});
    });
  }
  double money() { return club.info["m"].num(); }
};

TEST_F(TrialServer, RefusesPurchasesBeyondTheLimitOrTheBalance) {
  const Value bought = ask(server, "stall/buy", {{"num", 2}}).val;
  EXPECT_EQ(bought["cost"]["curr_num"], 400);
  EXPECT_EQ(bought["cnt"], 2);
  EXPECT_EQ(ask(server, "stall/buy", {{"num", 2}}).refusal, "You can't buy any more of these.");
  club.info.set("m", 299);
  EXPECT_EQ(ask(server, "stall/buy", {{"num", 1}}).refusal, "You don't have enough money.");
  EXPECT_EQ(ask(server, "stall/buy", {{"num", -1}}).refusal, "This isn't for sale.");
  EXPECT_EQ(money(), 299);
}

TEST_F(TrialServer, UndoesAllChangesOfARefusedRequest) {
  ask(server, "player");  // applies everything that time brings
  const Value before = club.state.clone(), card = club.player["cards"][0];
  server.on("sell", [this](const Value&) -> Value {
    club.pay("m", 500);
    club.player["cards"].take(0).set("lvl", 99);
    club.give({{"item", makeItemList(9999)}});
    club.take("item", 9999, 2);
    return {};
  });
  EXPECT_EQ(ask(server, "sell").refusal, "You don't have enough of these.");
  EXPECT_EQ(club.state, before);
  EXPECT_TRUE(club.player["cards"][0].isSameObject(card)) << "must restore the record itself, not a copy";
}

TEST_F(TrialServer, UndoesAllChangesIfAHandlerThrows) {
  server.on("sell", [this](const Value&) -> Value {
    club.pay("m", 500);
    throw std::logic_error("no such goods");
  });
  EXPECT_NE(ask(server, "sell").refusal, "");
  EXPECT_EQ(money(), 1000);
  EXPECT_EQ(c.errors(), "[ERR] sell: no such goods");
}

TEST_F(TrialServer, ARepeatedRequestIsAppliedOnlyOnce) {
  server.once("stall/buy", {.fault = ConnectionFault::RequestLost});
  EXPECT_NE(ask(server, "stall/buy", {{"num", 1}}, 5).networkError, "");
  EXPECT_EQ(money(), 1000);
  server.once("stall/buy", {.fault = ConnectionFault::ReplyLost});
  EXPECT_NE(ask(server, "stall/buy", {{"num", 1}}, 5).networkError, "");
  EXPECT_EQ(money(), 700);
  EXPECT_EQ(ask(server, "stall/buy", {{"num", 1}}, 5).val["cost"]["curr_num"], 700);
  EXPECT_EQ(money(), 700);
  for (int times = 0; times < 2; ++times)  // the server can't know whether the reply has arrived
    EXPECT_EQ(ask(server, "stall/buy", {{"num", 1}}, 6).val["cost"]["curr_num"], 400);
  EXPECT_EQ(money(), 400);
}

TEST_F(TrialServer, SendsUpdatedCountersWithEveryReply) {
  server.counter("stall", [this] { return stall["cnt"]; });
  server.pushWithEveryReply({{"friend", 3}});
  ask(server, "stall/buy", {{"num", 1}});
  const Value pushed = ask(server, "stall/buy", {{"num", 1}}).pushed;
  EXPECT_EQ(pushed["stall"], 2);
  EXPECT_EQ(pushed["friend"], 3);
}

TEST_F(TrialServer, AFailingCounterDoesNotBlockTheReplyOrOtherCounters) {
  server.counter("broken", []() -> Value { throw std::logic_error("no such card"); });
  server.counter("stall", [this] { return stall["cnt"]; });
  const RequestResult bought = ask(server, "stall/buy", {{"num", 1}});
  EXPECT_EQ(bought.val["cnt"], 1);
  EXPECT_EQ(bought.pushed["stall"], 1);
  EXPECT_EQ(c.errors(), "[ERR] counting broken: no such card");
}

TEST_F(TrialServer, LogsRequestsThatHaveNoHandler) {
  GameServer byHand;
  ask(byHand, "mail/lsit");
  EXPECT_EQ(c.errors(), "") << "a test needn't answer all requests";
  ask(server, "mail/lsit");
  EXPECT_EQ(c.errors(), "[ERR] no handler for mail/lsit");
  EXPECT_EQ(std::ranges::count(server.handledPaths(), "mail/lsit"), 0);
}

TEST_F(TrialServer, ResetsDailyLimitsAndPricesOnANewDay) {
  EXPECT_EQ(ask(server, "activity/sign").refusal, "");
  EXPECT_EQ(ask(server, "activity/sign").refusal, "You have already signed in today.");
  ask(server, "user/buySP");
  EXPECT_EQ(ask(server, "user/buySP").val["info"]["cost"], 100);
  club.info.set("sp", 0);
  c.host().time.unixTime += secondsPerDay;
  EXPECT_EQ(ask(server, "activity/sign").val["lastDay"], 2);
  EXPECT_EQ(ask(server, "user/getSPInfo").val["cost"], 50);
  EXPECT_EQ(ask(server, "user/spRecover").val["sp"], 120);
}

TEST_F(TrialServer, RefusesASecondHandlerForTheSameRequestExceptInTests) {
  const auto lockTwice = [&] {
    for (int i = 0; i < 2; ++i) server.on("card/lock", ServerReply{});
  };
  EXPECT_NO_THROW(lockTwice());
  EXPECT_THROW(server.resetTo(club.state, {}, lockTwice), std::logic_error);
}

TEST_F(TrialServer, ALoadedClubIsIdenticalToTheSavedOne) {
  ask(server, "activity/sign");
  ask(server, "player/setEnterSenceList", {{"scene", "league"}, {"enter", 1}});
  EXPECT_NO_THROW(checkSerializable(club.state));

  GameServer next;
  TrialClub(parseJson(toJson(club.state))).serve(next);
  EXPECT_EQ(ask(next, "player").val, ask(server, "player").val);
  EXPECT_EQ(ask(next, "activity/sign").refusal, "You have already signed in today.");
}

// The same reward can be won twice.
TEST_F(TrialServer, AClubCanBeSavedAfterWinningTheSameRewardTwice) {
  const Value row = {{"item", makeItemList(1001)}};
  for (const char* raid : {"first", "second"}) {
    const Value won = Value::record();
    addReward(won, row);
    stall.set(raid, won);
  }
  EXPECT_NO_THROW(checkSerializable(club.state));
}

TEST_F(TrialServer, SavesTheClubOnlyAfterAChange) {
  int saved = 0;
  club.serve(server, [&] { ++saved; });
  const auto savedBy = [&](const char* path) {
    ask(server, path);
    return std::exchange(saved, 0);
  };
  ask(server, "player");  // applies everything that time brings
  saved = 0;
  EXPECT_EQ(savedBy("mail/"), 0);
  EXPECT_EQ(savedBy("activity/sign"), 1);
  EXPECT_EQ(savedBy("activity/sign"), 0) << "refused";
  EXPECT_EQ(savedBy("mail/collectAll"), 1);
}

TEST_F(TrialServer, AManagersPowerIsTheSameInTheListAndInHisProfile) {
  const Value all = managers();
  ASSERT_EQ(all.size(), 40u);
  std::set<std::string> names;
  for (const Value& one : all.items()) {
    names.insert(one["name"].text());
    const Value profile = profileOf(clubOf(one["pid"]));
    EXPECT_EQ(profile["player"]["power"], one["power"]);
    EXPECT_GT(hostTime().unixTime - profile["player"]["c_t"].num(), one["l_t"].num())
        << "joined after leaving";
    for (const auto& [position, pcid] : profile["team"]["init"].entries())
      EXPECT_TRUE(profile["card"].has(pcid.text())) << one["name"].text();
  }
  EXPECT_EQ(names.size(), 40u);
  EXPECT_GT(all[0]["power"].num(), 10 * all[39]["power"].num());
  EXPECT_EQ(managers(3)[2], all[2]);
  EXPECT_EQ(managerPid(managerCount), managerPid(0)) << "indexes must wrap around";
  server.on("profile", [](const Value& body) { return profileOf(clubOf(body["pid"])); });
  EXPECT_EQ(ask(server, "profile", {{"pid", "nobody"}}).refusal, "This manager doesn't exist.");
}

}  // namespace
}  // namespace club
