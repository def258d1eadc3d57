// The server counts everything that honours need.
#include <gtest/gtest.h>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Matches.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

struct TrialHonours : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};

  TrialHonours() { club.serve(server); }
  void play(const char* path, int goals, int against, const Value& body = Value::record()) {
    planResult(club, goals, against);
    ASSERT_EQ(ask(server, path, body).refusal, "");
    ASSERT_EQ(ask(server, "match/match").refusal, "");
  }
  double progress(const char* tag, const char* honour) {
    const std::string id = honour, chain = id.substr(0, id.size() - 2);
    return ask(server, "honor/info").val["list"][tag][chain][id]["value"].num();
  }
};

TEST_F(TrialHonours, ALeagueTitleAndAPerfectSeasonAreSeparateHonours) {
  const auto playSeason = [&](int defeats) {
    ask(server, "league/index");
    const Value league = club.modeState("league"), sponsors = tables().row("SponsorLvl", league["level"]);
    ASSERT_EQ(ask(server, "league/sponsor", {{"id", (*sponsors.entries().begin()).value["ID"]}}).refusal, "");
    for (int round = 1; round <= 14; ++round) {
      league.set("free", 4);
      play("league/start", round > defeats ? 9 : 0, 1);
    }
  };
  playSeason(1);
  EXPECT_EQ(progress("League", "301"), 1);
  EXPECT_EQ(progress("League", "601"), 0);
  ask(server, "league/reward");
  ask(server, "league/newSeason");
  playSeason(0);
  for (const char* honour : {"301", "401", "501"}) EXPECT_EQ(progress("League", honour), 2) << honour;
  EXPECT_EQ(progress("League", "601"), 1);
  EXPECT_EQ(ask(server, "honor/receive", {{"id", "301"}}).refusal, "");
}

TEST_F(TrialHonours, EnergyGiftsFriendlyWinsAndDailyLoginsCountTowardsHonours) {
  for (const auto& [pid, since] : club.modeState("friends")["requests"].clone().entries())
    ask(server, "friends/accept", {{"pid", pid}});
  const double had = progress("Friend", "2201"), friends = club.info["friendsCount"].num();
  ask(server, "friends/donateSp", {{"pid", "manager31"}});
  EXPECT_EQ(progress("Friend", "2201"), had + 1);
  ask(server, "friends/donateSpAll");
  EXPECT_EQ(progress("Friend", "2201"), had + friends) << "each of the others got one";
  EXPECT_GT(friends, 2);
  play("friends/match", 2, 0, {{"pid", "manager31"}});
  play("friends/match", 0, 1, {{"pid", "manager31"}});
  EXPECT_EQ(progress("Friend", "2301"), 1);
  const double days = progress("Other", "2401");
  c.host().time.unixTime += secondsPerDay;
  ask(server, "player");
  EXPECT_EQ(progress("Other", "2401"), days + 1);
}

TEST_F(TrialHonours, LettersOfTheEventCountTowardsHonours) {
  const double answered = progress("Main", "201");
  ASSERT_EQ(ask(server, "activity/receive", {{"type", "TimeLimitLetter"}, {"id", 1}}).refusal, "");
  EXPECT_EQ(progress("Main", "201"), answered + 1);
}

TEST_F(TrialHonours, OnlyDrillsWithTheTopGradeCountTowardsHonours) {
  Value pcid;
  for (const Value& card : club.player["cards"].items())
    if (tables()["Card"][card["cid"]]["position"][0] == "FC") pcid = card["pcid"];
  const Value row = tables()["LittleGame"]["101"];
  for (const char* grade : {"success", "bigSuccess"})
    ASSERT_EQ(
        ask(server, "littleGame/play", {{"gameID", "101"}, {"pcid", pcid}, {"result", row[grade]}}).refusal,
        "");
  EXPECT_EQ(progress("LittleGame", "801"), 1);
  EXPECT_EQ(progress("LittleGame", "701"), 0) << "another drill";
}

TEST_F(TrialHonours, SoldCardsStillCountTowardsCollectionHonours) {
  const double all = progress("Collection", "1301"), stars = progress("Collection", "1501");
  ASSERT_EQ(ask(server, "card/sell", {{"pcids", Value::list({club.card("Maravel5")["pcid"]})}}).refusal, "");
  EXPECT_EQ(progress("Collection", "1301"), all + 1);
  EXPECT_EQ(progress("Collection", "1501"), stars + 1) << "of quality 5";
}

TEST_F(TrialHonours, ClearedGuildChallengesCountSeparatelyForEachDifficulty) {
  EXPECT_EQ(progress("Guild", "1101"), 0);
  joinGuild(club, 4);
  for (const char* stage : {"G1", "G2"})
    club.modeState("guildChallenge").set(stage, Value::record({{"1", 3}, {"2", 1}, {"3", 0}}));
  EXPECT_EQ(progress("Guild", "1101"), 2);
  EXPECT_EQ(progress("Guild", "1102"), 2);
  EXPECT_EQ(progress("Guild", "1103"), 0);
}

TEST_F(TrialHonours, GuildWarWinsCountOnlyForParticipants) {
  const char* const firstLevel = "1201";
  joinGuild(club, 4);
  ask(server, "guildWar/info");
  const Value first = club.modeState("guildWars")["4"]["first"];
  ASSERT_GT(first["1"].num(), 0) << "the association must have won without the player";
  EXPECT_EQ(progress("Guild", firstLevel), 0);
  first.add("1", 1);
  EXPECT_EQ(progress("Guild", firstLevel), 1);
  leaveGuild(club);
  EXPECT_EQ(progress("Guild", firstLevel), 1) << "the honour must remain after leaving the association";
}

TEST_F(TrialHonours, ThePlayerCanMakeProgressTowardsEveryHonour) {
  club.modeState("earned").set("fp", 1'000);
  for (const char* feat : {"leagueTitle", "topScorer", "topAssister", "perfectSeason", "friendly", "drill101",
                           "drill201", "drill301", "drill401"})
    club.modeState("achieved").set(feat, 9);
  club.modeState("guildChallenge").set("G1", {{"1", 3}});
  club.modeState("guildWars").set("31", {{"first", {{"1", 1}}}});
  const Value all = ask(server, "honor/info").val["list"];
  for (const char* tag : {"League", "LittleGame", "Guild", "Friend", "Other"})
    for (const auto& [chain, steps] : all[tag].entries())
      EXPECT_GT((*steps.entries().begin()).value["value"].num(), 0) << chain.text();
}

}  // namespace
}  // namespace club
