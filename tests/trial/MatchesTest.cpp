#include <gmock/gmock.h>

#include <set>

#include "core/Tables.h"
#include "emulator/skills/SkillTable.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Serve.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

using testing::Contains;
using testing::DoubleNear;

struct TrialMatch : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{20};

  TrialMatch() { club.serve(server); }
  double tickets() {
    for (const Value& item : club.player["item"].items())
      if (item["id"] == CommonConstants::SweepItemId) return item["num"].num();
    return 0;
  }
};

TEST_F(TrialMatch, AResultIsAppliedOnlyOnce) {
  server.on("ladder/start", [this](const Value& body) {
    const Value match = matchAgainst(club, clubOf(body["pid"]), "ladder");
    return beginMatch(club, server, match, [this](const PlayedMatch& played) -> Value {
      return {{"rankchg", played.isWon()}, {"gift", club.give({{"m", 100}})}};
    });
  });
  const Value match = ask(server, "ladder/start", {{"pid", "manager7"}}).val;
  EXPECT_EQ(match["opponent"]["teamName"], managers(7)[6]["name"]);
  const Value sent = Value::record();
  planResult(club, 2, 1);
  const double money = club.info["m"].num();
  const Value result = ask(server, "match/match", sent).val;
  EXPECT_EQ(result["matchType"], "ladder");
  EXPECT_TRUE(result["settlement"]["rankchg"].isTruthy());
  EXPECT_EQ(ask(server, "match/match", sent).refusal, "This match is over.");
  EXPECT_EQ(club.info["m"].num(), money + 100);
}

TEST_F(TrialMatch, SkippedMatchesAreSimulatedToTheEnd) {
  const double had = tickets();
  ask(server, "quest/accept", {{"qid", "Q101"}});
  const Value result = ask(server, "match/match", {{"isSkipped", true}, {"ops", Value::record()}}).val;
  const Value own = result["statistics"]["player"];
  EXPECT_GE(own["shootTimes"].num(), own["score"].num());
  EXPECT_GT(own["passTimes"].num(), 20);
  EXPECT_EQ(own["event"].size(), own["score"].num());
  EXPECT_EQ(result["settlement"]["star"].num(),
            std::clamp(own["score"].num() - result["statistics"]["opponent"]["score"].num(), 0.0, 3.0));
  EXPECT_EQ(result["sweepConsume"]["item"][0]["num"], had - 1);
  EXPECT_EQ(tickets(), had - 1);
}

// The client can't claim goals. A player who gives up sees the score at that moment.
TEST_F(TrialMatch, TheServerTrustsTheClientsScoreOnlyForAbandonedStoryMatches) {
  const Value reply = {{"player", {{"score", 77}}}, {"opponent", {{"score", 0}}}};
  for (const bool isGivenUp : {false, true}) {
    ask(server, "quest/accept", {{"qid", "Q101"}});
    const Value result =
        ask(server, "match/match", {{"ops", Value::record()}, {"statistics", reply}, {"isGiveUp", isGivenUp}})
            .val;
    EXPECT_EQ(result["statistics"]["player"]["score"] == 77, isGivenUp);
    if (isGivenUp) EXPECT_EQ(result["settlement"]["star"].num(), 0);
  }
  ask(server, "friends/request", {{"pidArray", Value::list({{{"pid", "manager3"}}})}});
  ask(server, "friends/match", {{"pid", "manager3"}});
  const Value other = ask(server, "match/match", {{"statistics", reply}, {"isGiveUp", true}}).val;
  EXPECT_NE(other["statistics"]["player"]["score"], 77)
      << "in other modes, the server must always compute the score";
}

TEST_F(TrialMatch, StoryMatchesAgainstPortofoscoAlwaysPlayOutTheSameWay) {
  const auto play = [this](const char* stage) {
    return simulateMatch(club, matchAgainst(club, tables()["QuestTeam"][stage], "quest"));
  };
  const auto isTheSame = [&](const char* stage) {
    const Value first = play(stage);
    return play(stage) == first;
  };
  EXPECT_TRUE(isTheSame("Q2010"));
  EXPECT_FALSE(isTheSame("Q2009"));
}

// A row names the squad and its strength. All other fields can differ.
TEST_F(TrialMatch, ComputerClubsPlayAtTheirListedStrength) {
  for (const auto& [table, id] : {std::pair{"QuestTeam", "Q301"},
                                  {"LeagueTeam", "C301"},
                                  {"GuildChallengeTeam", "G102"},
                                  {"NPCGuildTeam", "Gu1001"},
                                  {"PowerTargetSelfTeam", "Corvignac"}}) {
    SCOPED_TRACE(table);
    const Value row = tables()[table][id], match = matchAgainst(club, row, "league"),
                other = match["opponent"];
    EXPECT_EQ(other["athletes"].size(), 11u);
    EXPECT_GT(other["athletes"][0]["skills"].size(), 0u);
    EXPECT_NE(other["teamName"], "");
    EXPECT_NEAR(totalPowerOf(other), row["power"].num(), row["power"].num() * 0.1);
    EXPECT_GE(simulateMatch(match)["player"]["shootTimes"].num(), 0);
  }
}

TEST_F(TrialMatch, EachFootballersPreferredFootMatchesHisCard) {
  for (const Value& athlete :
       matchAgainst(club, clubOf("manager3"), "friend")["opponent"]["athletes"].items())
    EXPECT_EQ(athlete["foot"], tables()["Card"][athlete["cid"]]["foot"]) << athlete["name"].text();
}

TEST_F(TrialMatch, FootballersKeepTheirShirtNumbersInAnyLineUp) {
  const auto numbersIn = [this](const Value& lineUp) {
    std::map<std::string, std::string> footballers;  // by shirt number
    const Value athletes = matchAgainst(club, clubOf("manager3"), "friend", lineUp)["player"]["athletes"];
    for (const Value& athlete : athletes.items())
      footballers[athlete["number"].text()] = athlete["cid"].text();
    EXPECT_EQ(footballers.size(), athletes.size()) << "two have the same number";
    return footballers;
  };
  const Value usual = activeLineUp(club), reversed = usual.clone();
  std::vector<Value> squad;
  for (const char* seats : {"init", "rep"})
    for (const auto& [place, pcid] : usual[seats].entries()) squad.push_back(pcid);
  for (const char* seats : {"init", "rep"})
    for (const auto& [place, pcid] : usual[seats].entries()) {
      reversed[seats].set(place, squad.back());
      squad.pop_back();
    }
  EXPECT_EQ(numbersIn(usual), numbersIn(reversed));
}

TEST_F(TrialMatch, AFootballerKeepsHisShirtNumberUntilHeLeavesTheClub) {
  const auto numberOf = [this](const Value& cid) {
    const Value match = ask(server, "quest/accept", {{"qid", "Q101"}}).val;
    std::set<double> numbers;
    double found = 0;
    for (const Value& athlete : match["player"]["athletes"].items()) {
      EXPECT_TRUE(numbers.insert(athlete["number"].num()).second) << "two have the same number";
      if (athlete["cid"] == cid) found = athlete["number"].num();
    }
    return found;
  };
  const auto startWith = [this](const Value& pcid) { activeLineUp(club)["init"].set("26", pcid); };
  const Value keeper = club.requireCard(activeLineUp(club)["init"]["26"]), cid = keeper["cid"];
  const double number = numberOf(cid);
  EXPECT_GT(number, 0);

  // A better-known goalkeeper who prefers the same number replaces him for a match.
  const Value star = club.card("Acudim4"), row = tables()["Card"][star["cid"]];
  row.set("numberPriority", 99);
  row.set("numberPreference", Value::list({Value(number).text()}));
  startWith(star["pcid"]);
  const double starsNumber = numberOf(star["cid"]);
  EXPECT_NE(starsNumber, number);
  startWith(keeper["pcid"]);
  EXPECT_EQ(numberOf(cid), number);

  startWith(star["pcid"]);
  keeper.set("lock", 0);
  EXPECT_EQ(ask(server, "card/sell", {{"pcids", Value::list({keeper["pcid"]})}}).refusal, "");
  club.card("Aegeanidis4");
  EXPECT_EQ(numberOf(star["cid"]), starsNumber) << "he keeps his own number, too";
  EXPECT_FALSE(club.modeState("shirtNumbers").has(cid)) << "the number is free again";
}

// Values change linearly with the level, but those for grass stay at 100% from level 4 on.
TEST(Skills, TheDisplayedValuesAreThoseUsedInMatches) {
  const Client c;
  for (int skill = 0; skill < emulator::skillCount; ++skill) {
    const emulator::SkillRow& row = emulator::skillRow(emulator::SkillId(skill));
    for (const int level : {1, 3}) {
      std::vector<double> used{emulator::valueAtLevel(row.factor, level)};
      for (const emulator::BuffRow& buff : row.buffs)
        used.push_back(std::abs(emulator::valueAtLevel(buff.share, level)));
      const Value shown = tables()["Skills"][std::string(row.idText)]["lvl" + std::to_string(level)];
      EXPECT_GT(shown.size(), 0) << row.idText;
      for (const Value& percent : shown.items())
        EXPECT_THAT(used, Contains(DoubleNear(percent.num() / 100, 1e-9))) << row.idText << ' ' << level;
    }
  }
}

}  // namespace
}  // namespace club
