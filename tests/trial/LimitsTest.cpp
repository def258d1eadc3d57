// Limits by day, and one-time offers. The client counts too, but its data may be old or forged. So the server
// refuses more, and then charges nothing.
#include <gtest/gtest.h>

#include <map>
#include <string>

#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/activities/Activities.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

struct TrialLimits : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  TrialLimits() {
    club.serve(server);
    joinGuild(club, 4, 1);
    for (const char* currency : {"d", "m", "h", "lp", "sp"}) club.info.set(currency, 1e7);
    club.info["vip"].set("lvl", 14);
    club.give({{"item", makeItemList(2, 1000)}});
  }

  int timesGiven(const char* path, const Value& body) {
    constexpr int forEver = 50;
    for (int times = 0; times < forEver; ++times) {
      const std::string before = toJson(club.player);
      if (ask(server, path, body).refusal.empty()) continue;
      EXPECT_EQ(toJson(club.player), before) << path;
      return times;
    }
    return forEver;
  }
};

TEST_F(TrialLimits, RequestsBeyondALimitAreRefusedAndCostNothing) {
  const Value honours = ask(server, "ladder/store").val["goods"][0],
              learner = club.card("Acudim4", {.lvl = 40, .upgrade = 4});
  ask(server, "card/advance", {{"pcid", learner["pcid"]}});
  const Value wanted =
      // The player has a coupon for this card
      ask(server, "luckWheel/refresh").val["store"]["list"][2]["cid"];
  const std::string event = ask(server, "specific/index").val["openStatus"]["open"][0].text() + "01";
  club.modeState("specialEvents")["list"].set(event, {{"initial", 1}, {"winTimes", 3}});
  const Value stage = ask(server, "guild/challengeInfo").val["list"][0];
  club.modeState("guildChallenge").ensureRecordAt(stage["qid"].text()).set("1", 3);  // number of stars
  ask(server, "ladder/info");
  club.modeState("ladder").set("restUntil", club.now() + 600);
  club.player.set("leagueDiff", 0);
  const struct {
    const char* path;
    Value body;
    int times;
  } cases[] = {
      {"card/advanceConfirm", {{"pcid", learner["pcid"]}}, 1},
      {"build/upgrade", {{"type", "Mixed"}}, 0},
      {"guild/challengeSweep", {{"qid", stage["qid"]}, {"diff", 1}}, stage["count"].toint()},
      {"guild/sign", {{"id", 2}}, 1},
      {"ladder/start", {{"pid", "manager20"}}, 0},
      {"ladder/storeBuy",
       {{"slot", honours["slot"]}, {"id", honours["id"]}, {"discount", honours["discount"]}, {"num", 1}},
       1},
      {"ladder/storeBuy", {{"slot", 99}, {"num", 1}}, 0},
      {"ladder/storeRefresh", {}, 5},
      {"league/buy", {}, 5},
      {"league/reward", {}, 0},
      {"littleGame/sweep", {{"gameID", "201"}, {"pcid", learner["pcid"]}}, 5},
      {"luckWheel/buy", {{"cardId", wanted}, {"couponId", "3"}}, 1},
      {"luckWheel/dial", {}, 15},
      {"luckWheel/refresh", {}, 9},
      {"quest/sweep", {{"qid", "Q101"}}, 20},
      {"specific/sweep", {{"matchId", event}}, 3},
      {"store/vip14ShopBuy", {{"boxId", "2002"}, {"num", 1}}, 5},
      {"store/vipbag", {{"ID", 1}}, 1},
      {"transfer/refresh", {}, 3 + 26},
      {"user/buySP", {}, 16},
  };
  for (const auto& [path, body, times] : cases) EXPECT_EQ(timesGiven(path, body), times) << path;
  club.info.set("lvl", 10);
  EXPECT_EQ(timesGiven("activity/joinDraw", {}), 0) << "it begins at 11";
}

// The page of the event may still be open.
TEST_F(TrialLimits, RequestsForAnEndedEventAreRefused) {
  const struct {
    const char *kind, *path;
    Value body;
  } cases[] = {{"LuckyDraw", "activity/joinDraw", {}},
               {"NewYearExchange", "activity/worldBossExchange", {{"exchangeId", 1}}},
               {"TimeLimitChallenge", "activity/activityHalverdCupFight", {{"subId", "C101"}}},
               {"TimeLimitGiftBag", "activity/buyGiftBag", {{"idBox", 3}, {"num", 1}}},
               {"TimeLimitSnatch", "snatch/gacha", {{"gachaType", "oneGacha"}}},
               {"TimeLimitVisit", "visit/gacha", {{"gachaType", "tenGacha"}}},
               {"WorldBoss", "activity/worldBossMatch", {{"opponentId", 1}}},
               {"WorldBoss", "activity/worldBossSweep", {{"opponentId", 1}}}};
  std::map<std::string, int> served, refused;
  for (int day = 0; day < 14; ++day, c.host().time.unixTime += secondsPerDay) {
    ask(server, "activity/activityList");  // starts the day
    for (const auto& [kind, path, body] : cases) {
      const RequestResult asked = ask(server, path, body);
      if (isActive(club, kind)) {
        served[path] += asked.refusal.empty();
        continue;
      }
      ++refused[path];
      EXPECT_EQ(asked.refusal, "This event is over.") << path;
      EXPECT_FALSE(server.last().hasChangedState) << path;
    }
  }
  for (const auto& [kind, path, body] : cases) {
    EXPECT_GT(served[path], 0) << path;
    EXPECT_GT(refused[path], 0) << path;
  }
}

// Requests that would add more footballers cost nothing, and work as soon as there is room.
TEST_F(TrialLimits, AClubWithAFullSquadCannotSignMoreFootballers) {
  const auto fill = [&](size_t players) {
    while (club.player["cards"].size() < players) club.card("Acudim4");
  };
  constexpr size_t places = 178;
  const Value draw = {{"id", "A1"}};
  fill(places - 1);
  EXPECT_EQ(ask(server, "transfer/sign", {{"pos", Value::list({0})}}).refusal, "");
  const std::string before = toJson(club.player);
  for (const auto& [path, body] :
       {std::pair<const char*, Value>{"transfer/sign", {{"pos", Value::list({1})}}},
        {"store/one", draw},
        {"store/ten", draw}}) {
    const RequestResult refused = ask(server, path, body);
    EXPECT_EQ(refused.refusal, "Your squad is full.") << path;
    EXPECT_EQ(refused.pushed["cardFull"], 1) << path;
    EXPECT_EQ(toJson(club.player), before) << path;
  }
  EXPECT_FALSE(ask(server, "mall/info").pushed.has("cardFull")) << "this request isn't refused";
  ask(server, "mall/buy", {{"ID", 4}});
  EXPECT_EQ(ask(server, "transfer/sign", {{"pos", Value::list({1})}}).refusal, "");
  fill(places + 20);
  EXPECT_EQ(ask(server, "store/one", draw).pushed["cardFull"], 2) << "five more places wouldn't help";
}

TEST_F(TrialLimits, AClubWithTooManyCardsCanStillExchangeThem) {
  while (club.player["cards"].size() < 300) club.card("Acudim4");
  const Value wanted = club.card("Maravel5")["pcid"], first = club.card("Charbonnet5")["pcid"],
              second = club.card("Durazneli5")["pcid"];
  const size_t had = club.player["cards"].size();
  const Value exchange = {{"targetPcid", wanted}, {"sourcePcids", Value::list({first, second})}};
  EXPECT_EQ(ask(server, "store/cardExchange", exchange).refusal, "");
  EXPECT_EQ(club.player["cards"].size(), had - 1);
}

TEST_F(TrialLimits, TheClubCannotBuyTheKitItAlreadyWears) {
  const auto offered = [&] {
    std::string sets;
    for (const Value& box : ask(server, "store/giftBox").val["list"].items())
      sets += box["setSpecial"].text();
    return sets;
  };
  EXPECT_EQ(offered(), "BrennorTavelor") << "a new club wears neither";
  ask(server, "player/changeLogo", {{"logo", "TavelorPlayer"}});
  EXPECT_EQ(offered(), "Brennor");
  EXPECT_EQ(
      ask(server, "store/buyGiftBox", {{"product", "com.pellory.manager.item_tavelor"}}).refusal.empty(),
      false);
}

}  // namespace
}  // namespace club
