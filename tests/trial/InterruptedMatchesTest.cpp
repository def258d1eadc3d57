// The player can restart the program during a match. The match then doesn't count, and he has paid nothing.
#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Matches.h"
#include "trial/Today.h"
#include "trial/guild/Guilds.h"
#include "trial/guildWar/GuildWars.h"

namespace club {
namespace {

struct InterruptedMatches : testing::Test {
  Client c;
  std::unique_ptr<GameServer> server = std::make_unique<GameServer>();
  std::unique_ptr<TrialClub> club = std::make_unique<TrialClub>(50);

  InterruptedMatches() {
    club->serve(*server);
    club->info.set("d", 1'000);
    val("player");
  }
  Value val(const char* path, const Value& body = Value::record()) {
    const RequestResult asked = ask(*server, path, body);
    EXPECT_EQ(asked.refusal, "") << path;
    return asked.val;
  }
  void restart() {
    const Value savedState = parseJson(toJson(club->state));
    server = std::make_unique<GameServer>();
    club = std::make_unique<TrialClub>(savedState);
    club->serve(*server);
    val("player");
  }
  // Everything that the club owns and has left, except the number of visits
  std::string belongings() const {
    const Value state = club->state.clone();
    for (const char* visits : {"deeds", "clock"}) state.take(visits);
    return toJson(state);
  }
  double diamonds() const { return club->info["d"].num(); }
};

struct Mode {
  const char* name;
  std::function<void(InterruptedMatches&)> prepare;
  const char* path;
  std::function<Value(InterruptedMatches&)> body;
};

Value bodyOfFirst(const Value& records, const char* field) {
  return Value::record({{field, (*records.entries().begin()).key}});
}

const std::vector<Mode>& modes() {
  static const std::vector<Mode> all = {
      {"story", {}, "quest/accept", [](auto&) -> Value { return {{"qid", "Q101"}}; }},
      {"league",
       [](InterruptedMatches& test) {
         test.val("league/index");
         const Value sponsors = tables().row("SponsorLvl", test.club->modeState("league")["level"]);
         test.val("league/sponsor", {{"id", (*sponsors.entries().begin()).value["ID"]}});
       },
       "league/start",
       {}},
      {"ladder, paid", [](InterruptedMatches& test) { today(*test.club, "ladder").set("matches", 10); },
       "ladder/start",
       [](InterruptedMatches& test) { return bodyOfFirst(test.val("ladder/info")["rivals"], "pid"); }},
      {"World Boss, free", {}, "activity/worldBossMatch", [](auto&) -> Value { return {{"opponentId", 1}}; }},
      {"World Boss, paid",
       [](InterruptedMatches& test) { today(*test.club, "worldBoss").set("bossTries", 3); },
       "activity/worldBossMatch", [](auto&) -> Value { return {{"opponentId", 1}}; }},
      {"guild challenge", [](InterruptedMatches& test) { joinGuild(*test.club, 4, 1); },
       "guild/challengeStart",
       [](InterruptedMatches& test) -> Value {
         return {{"qid", test.val("guild/challengeInfo")["list"][0]["qid"]}, {"diff", 1}};
       }},
      {"guild war",
       [](InterruptedMatches& test) {
         joinGuild(*test.club, 4, 1);
         const War war{*test.club, *test.server};
         war.signUp(1);
         war.state().add("signedAt", -60 - 10);  // the first round
       },
       "guildWar/startWar", [](auto&) -> Value { return {{"pos", 1}}; }},
      {"final duel",
       [](InterruptedMatches& test) {
         const Value lineUp = test.club->player["teams"]["teams"][0].clone();
         test.val("peak/saveTeam", Value::joinDisjointRecords(lineUp, {{"ptid", 0}}));
         const Value pid = test.val("peak/newOpponent")["opponents"]["1"]["pid"];
         test.val("peak/initChallenge", {{"pid", pid}});
       },
       "peak/challenge",
       [](InterruptedMatches& test) -> Value {
         return {{"challengeId", test.val("peak/info")["openSeries"]["challengeId"]}, {"challengeOrder", 1}};
       }},
      {"raid",
       {},
       "transport/battle",
       [](InterruptedMatches& test) -> Value {
         return {{"transportPlayerId", test.val("transport/index")["express"][1]["pid"]}};
       }},
      {"special event",
       {},
       "specific/match",
       [](InterruptedMatches& test) -> Value {
         return {{"matchId", test.val("specific/index")["openStatus"]["open"][0].text() + "01"}};
       }},
      {"friends",
       [](InterruptedMatches& test) {
         test.val("friends/request", {{"pidArray", Value::list({{{"pid", "manager3"}}})}});
       },
       "friends/match", [](auto&) -> Value { return {{"pid", "manager3"}}; }},
      {"Power Target",
       {},
       "activity/activityTimeLimitChallengeFight",
       [](auto&) -> Value { return {{"subId", 1}}; }},
      {"Harbour Cup",
       {},
       "activity/activityHalverdCupFight",
       [](auto&) -> Value { return {{"subId", "C101"}}; }},
  };
  return all;
}

TEST_F(InterruptedMatches, CostNothingInAnyMode) {
  const Value newClub = club->state.clone();
  for (const Mode& mode : modes()) {
    SCOPED_TRACE(mode.name);
    club = std::make_unique<TrialClub>(newClub.clone());
    restart();
    if (mode.prepare) mode.prepare(*this);
    const Value body = mode.body ? mode.body(*this) : Value::record();
    val(mode.path, body);  // also creates the records of this mode
    restart();
    const std::string before = belongings();
    const Value match = val(mode.path, body);
    restart();
    EXPECT_EQ(belongings(), before);
    EXPECT_EQ(ask(*server, "match/match").refusal, "This match is over.") << "a late result";
    EXPECT_EQ(belongings(), before);
    EXPECT_EQ(val(mode.path, body), match) << "a restart mustn't replace an unlucky match";
  }
}

// The fourth match of the day costs 20 diamonds, and the fifth costs 40.
TEST_F(InterruptedMatches, DoNotRaiseTheNextPriceButAbandonedAndSkippedMatchesDo) {
  today(*club, "worldBoss").set("bossTries", 3);
  const Value opponent = {{"opponentId", 1}};
  constexpr int reward = 10;
  double expected = diamonds();
  for (const auto& [field, price] : {std::pair{"isGiveUp", 20}, {"isSkipped", 40}, {"ops", 60}}) {
    val("activity/worldBossMatch", opponent);
    restart();
    EXPECT_EQ(diamonds(), expected) << field;
    val("activity/worldBossMatch", opponent);
    planResult(*club, 0, 1);
    const Value result = val("match/match", Value::record({{field, field != std::string("ops")}}));
    EXPECT_EQ(result["cost"]["curr_num"], expected - price) << field;
    expected += reward - price;
    EXPECT_EQ(diamonds(), expected) << field;
    EXPECT_EQ(ask(*server, "match/match").refusal, "This match is over.");
    restart();
    EXPECT_EQ(diamonds(), expected) << field;
  }
}

TEST_F(InterruptedMatches, AMatchThatThePlayerCanNoLongerPayForHasNoResult) {
  today(*club, "worldBoss").set("bossTries", 3);
  club->info.set("d", 19);
  EXPECT_EQ(ask(*server, "activity/worldBossMatch", {{"opponentId", 1}}).refusal,
            "You don't have enough diamonds.");
  club->info.set("d", 20);
  val("activity/worldBossMatch", {{"opponentId", 1}});
  club->pay("d", 1);
  const std::string before = belongings();
  EXPECT_EQ(ask(*server, "match/match").refusal, "You don't have enough diamonds.");
  EXPECT_EQ(belongings(), before);
  club->info.set("d", 20);
  val("match/match");
  EXPECT_EQ(diamonds(), 10) << "the price, and the reward";
}

TEST_F(InterruptedMatches, ALostReplyDoesNotChargeTheResultTwice) {
  today(*club, "worldBoss").set("bossTries", 3);
  val("activity/worldBossMatch", {{"opponentId", 1}});
  const double before = diamonds();
  server->once("match/match", {.fault = ConnectionFault::ReplyLost});
  constexpr int requestNumber = 7;
  EXPECT_NE(ask(*server, "match/match", Value::record(), requestNumber).networkError, "");
  EXPECT_EQ(ask(*server, "match/match", Value::record(), requestNumber).refusal, "");
  EXPECT_EQ(diamonds(), before - 20 + 10);
}

}  // namespace
}  // namespace club
