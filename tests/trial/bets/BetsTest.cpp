// Match Bets over many weeks: fair, varied, and never two matches of a team at the same time.
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <string>

#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct Bets : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{60};
  std::map<int, Value> matches;  // the latest record of each

  Bets() {
    c.host().time.unixTime = 20'000 * secondsPerDay;
    club.serve(server);
  }

  void look() {
    for (const Value& activity : ask(server, "activity/activityList").val["list"].items())
      if (activity["type"] == "QuizLottery")
        for (const Value& match : activity["list"].items()) matches[match["matchId"].toint()] = match;
  }
  void follow(int hours) {
    for (int hour = 0; hour < hours; ++hour) {
      look();
      c.host().time.unixTime += secondsPerHour;
    }
  }
};

int resultFromCopy(const Value& match) {
  const double home = match["homeScore"].num(), guest = match["guestScore"].num();
  return home > guest ? 1 : home == guest ? 2 : 3;
}

TEST_F(Bets, TheResultIsHiddenUntilTheMatchIsOver) {
  follow(600);
  std::map<std::string, std::set<int>> results;  // by the teams
  for (const auto& [id, match] : matches) {
    const bool isOver = match["matchStatus"] == 3;
    EXPECT_EQ(match.has("homeScore"), isOver);
    if (isOver) results[match["homeTeam"].text() + match["guestTeam"].text()].insert(resultFromCopy(match));
  }
  EXPECT_GT(results.size(), 40u);
  for (const auto& [teams, all] : results) EXPECT_GT(all.size(), 1u) << teams << " always ends the same";
}

TEST_F(Bets, ReturnAboutTheirStakeOnAverage) {
  follow(700);
  double returned[bets::resultCount] = {}, count = 0;
  for (const auto& [id, match] : matches) {
    if (match["matchStatus"] != 3) continue;
    const int result = resultFromCopy(match);
    returned[result - 1] += match["globalStakeInfo"]["odds"][std::to_string(result)].num();
    ++count;
  }
  for (const double sum : returned) EXPECT_NEAR(sum / count, 1, 0.12);
}

TEST_F(Bets, ATeamNeverPlaysTwoMatchesSimultaneously) {
  follow(100);
  std::map<std::string, double> playsUntil;
  for (const auto& [id, match] : matches)
    for (const char* side : {"homeTeam", "guestTeam"}) {
      double& until = playsUntil[match[side].text()];
      EXPECT_LE(until, match["beginTime"].num()) << match[side].text();
      until = match["beginTime"].num() + bets::matchDuration;
    }
  EXPECT_GT(playsUntil.size(), 10u);
}

TEST_F(Bets, ImpossibleBetsAreRefused) {
  const Value before = club.info.clone(), bet = {{"matchId", 6}, {"matchResult", 1}, {"stakeNumber", 1}};
  for (const Value& forged :
       {Value{{"matchResult", 1e9}}, Value{{"matchResult", 0}}, Value{{"matchId", 1e9}}})
    EXPECT_EQ(ask(server, "lottery/stake", Value::joinDisjointRecords(bet, forged)).refusal,
              "This bet doesn't exist.");
  EXPECT_EQ(club.info, before);
  EXPECT_EQ(ask(server, "lottery/stake", bet).refusal, "");
}

}  // namespace
}  // namespace club
