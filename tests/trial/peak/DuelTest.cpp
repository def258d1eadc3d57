// The final duel on the trial server: three teams each, points, ranks and seasons.
#include <gtest/gtest.h>

#include <set>
#include <string>
#include <utility>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "support/TimeZone.h"
#include "trial/Matches.h"
#include "trial/Recruits.h"
#include "trial/Serve.h"
#include "trial/peak/Peak.h"

namespace club {
namespace {

struct Duel : testing::Test {
  const TimeZone zone{"America/New_York"};  // where midnight isn't that of UTC
  Client c;
  GameServer server;
  TrialClub club{50};
  const Value state = club.modeState("peak");

  Duel() {
    club.serve(server);
    val("peak/info");
  }
  void pass(double seconds) { c.host().time.unixTime += seconds; }
  Value val(const char* path, const Value& body = Value::record()) {
    const RequestResult asked = ask(server, path, body);
    EXPECT_EQ(asked.refusal, "") << path;
    return asked.val;
  }
  Value info() { return val("peak/info"); }
  void saveTeam(int ptid, const Value& lineUp) {
    val("peak/saveTeam", Value::joinDisjointRecords(lineUp.clone(), {{"ptid", ptid}}));
  }
  // Begins a series against the opponent in this slot, and returns its id.
  Value challenge(const char* slot = "1") {
    const Value pid = val("peak/newOpponent")["opponents"][slot]["pid"];
    state.set("playsAgain", 0);
    return val("peak/initChallenge", {{"pid", pid}})["challengeId"];
  }
  bool hasTeamInGame(const Value& id, int game) {
    return val("peak/challenge", {{"challengeId", id}, {"challengeOrder", game}})["needMatch"].isTruthy();
  }
  Value teamOfNewFootballers() {
    const Value team = club.player["teams"]["teams"][0].clone(), starters = team["init"];
    sides::Rng rng(1);
    for (const auto& [position, pcid] : starters.clone().entries())
      starters.set(position, recruit(club, tables().row("Num2LetterPos", position), 1, rng)["pcid"]);
    return team;
  }
  Value teamOfCopies(const Value& original) {
    const Value team = original.clone(), cards = club.player["cards"];
    for (const auto& [position, pcid] : original["init"].entries()) {
      const Value copy = club.requireCard(pcid).clone();
      copy.set("pcid", pcid.num() + 10'000);
      cards.push(copy);
      team["init"].set(position, copy["pcid"]);
    }
    return team;
  }
  void playSeries(bool wins) {
    for (const char* team : {"0", "1"})
      if (!state["teams"].has(team)) state["teams"].set(team, teamOfNewFootballers());
    const Value id = challenge();
    for (int game = 1; game <= 2; ++game) {
      val("peak/challenge", {{"challengeId", id}, {"challengeOrder", game}});
      planResult(club, wins ? 1 : 0, wins ? 0 : 1);
      val("match/match");
    }
  }
  int paidSeasons() {
    int paid = 0;
    for (const Value& mail : val("mail/").items())
      paid += mail["desc"].text().find("Final Duel") != std::string::npos;
    return paid;
  }
};

TEST_F(Duel, AnOpponentsThreeTeamsShareNoFootballers) {
  for (const char* pid : {"manager1", "manager12", "manager40"}) {
    const DuelEntrant teams = duelEntrantOf(Value(pid));
    std::set<std::string> footballers;
    for (int place = 1; place <= 3; ++place) {
      EXPECT_GT(teams.powerInGame(place), 0) << pid;
      for (const auto& [position, pcid] : teams.lineUpInGame(place)["init"].entries())
        footballers.insert(tables()["Card"][teams.club.requireCard(pcid)["cid"]]["baseID"].text());
    }
    EXPECT_EQ(footballers.size(), 33u) << pid;
    const Value profile = val("peak/viewOpponent", {{"pid", pid}});
    EXPECT_EQ(profile["peakTeam"]["teamInfo"].size(), 3u);
  }
}

TEST_F(Duel, ThePlayerSeesHisHiddenTeamsInHisOwnProfile) {
  saveTeam(1, club.player["teams"]["teams"][0]);
  state["shown"].set("peak2", 0);
  const Value profile = val("peak/viewOpponent", {{"pid", club.info["_id"]}}), teams = profile["peakTeam"];
  EXPECT_FALSE(teams["teamFlag"]["1"].isTruthy());
  EXPECT_GT(teams["teamInfo"]["2"]["power"].num(), 0);
  EXPECT_EQ(teams["teamShow"]["peak2"], 1) << "hidden teams are only hidden from others";
}

TEST_F(Duel, SkippedMatchesUseTheDuelTeamsNotTheFirstTeam) {
  const Value weak = club.player["teams"]["teams"][0].clone(), init = weak["init"];
  for (const auto& [position, pcid] : init.clone().entries()) init.set(position, 0);
  saveTeam(0, weak);  // the first team is strong, but doesn't play here
  const Value id = challenge(),
              series = val("peak/sweepChallenge", {{"challengeId", id}, {"challengeOrder", 1}})["settlement"];
  EXPECT_FALSE(series["list"]["1"]["attacker"]["win"].isTruthy());
}

TEST_F(Duel, APenaltyShootOutDecidesADraw) {
  saveTeam(0, club.player["teams"]["teams"][0]);
  const Value match =
      val("peak/challenge", {{"challengeId", challenge()}, {"challengeOrder", 1}})["matchData"];
  Value result;
  for (int seed = 1; result.isAbsent() || result["player"]["score"] != result["opponent"]["score"]; ++seed) {
    match["baseInfo"].set("randSeed", seed);
    result = simulateMatch(match);
  }
  EXPECT_NE(result["player"]["penaltyScore"], result["opponent"]["penaltyScore"]);
}

// The client may be closed at the final whistle, before it tells the server that the series is over.
TEST_F(Duel, ASeriesResultCountsAsSoonAsTheLastMatchEnds) {
  const double before = info()["rank"].num();
  EXPECT_EQ(before, -1) << "no rank before the first series";
  playSeries(true);
  EXPECT_GT(info()["rank"].num(), 0);
  EXPECT_EQ(val("peak/recordList")["record"][0]["result"], "victory");
  EXPECT_EQ(val("peak/dailyTaskInfo")["winChallengeCountToday"], 2);
  EXPECT_EQ(info()["openSeries"].size(), 0u);
}

TEST_F(Duel, TeamsCanChangeDuringASeriesButAFootballerStartsOnlyOneMatch) {
  const Value best = club.player["teams"]["teams"][0];
  saveTeam(0, best);
  const Value id = challenge();
  EXPECT_TRUE(hasTeamInGame(id, 1));
  planResult(club, 1, 0);
  val("match/match");

  const Value order = {{"peak1", 2}, {"peak2", 1}, {"peak3", 3}},
              second = {{"challengeId", id}, {"challengeOrder", 2}};
  val("peak/swapTeam", {{"order", order}});
  EXPECT_NE(ask(server, "peak/challenge", second).refusal, "") << "the same team must not play again";
  EXPECT_NE(ask(server, "peak/sweepChallenge", second).refusal, "");
  val("peak/clearTeam", {{"ptid", 0}});
  saveTeam(1, best);
  val("peak/swapTeam", {{"order", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}}});
  EXPECT_NE(ask(server, "peak/challenge", second).refusal, "") << "nor its footballers in another team";
  saveTeam(1, teamOfCopies(best));
  EXPECT_NE(ask(server, "peak/challenge", second).refusal, "") << "nor their other cards";

  saveTeam(1, teamOfNewFootballers());
  EXPECT_TRUE(hasTeamInGame(id, 2));
}

TEST_F(Duel, ASeriesCanBeContinuedAfterARestart) {
  saveTeam(0, club.player["teams"]["teams"][0]);
  const Value id = challenge();
  val("peak/sweepChallenge", {{"challengeId", id}, {"challengeOrder", 1}});
  GameServer afterRestart;
  TrialClub(club.state.clone()).serve(afterRestart);
  const Value open = afterRestart.ask("peak/info")["openSeries"];
  EXPECT_EQ(open["challengeId"], id);
  EXPECT_EQ(open["list"].size(), 1u);
  afterRestart.ask("peak/sweepChallenge", {{"challengeId", id}, {"challengeOrder", 2}});
}

TEST_F(Duel, AWinTakesTheOpponentsRankAndADefeatCostsOneRank) {
  const auto rankOn = [](const Value& board, const Value& pid) {
    for (const Value& row : board.items())
      if (row["pid"] == pid) return row["rank"];
    return Value();
  };
  const Value before = val("peak/rank")["rankList"];
  playSeries(true);
  const int first = info()["rank"].toint();
  EXPECT_EQ(rankOn(before, val("peak/recordList")["record"][0]["defender"]["pid"]), first);
  const Value opponents = val("peak/newOpponent")["opponents"], board = val("peak/rank")["rankList"];
  for (const auto& [slot, opponent] : opponents.entries())
    EXPECT_EQ(rankOn(board, opponent["pid"]), opponent["rank"]);
  playSeries(false);
  EXPECT_EQ(info()["rank"], first + 1);
}

TEST_F(Duel, ThePlayersRankDeterminesHisPointsPerHourAndPerVictory) {
  const Value own = club.info["_id"], rivals = Value::list();
  for (const Value& pid : state["ranking"].items())
    if (pid != own) rivals.push(pid);
  for (const int row : {0, 12}) {
    const Value ranks = tables()["PeakReward"][row];
    const double points = ranks["peakCount"].num(), before = info()["peakDailyCount"].num();
    const Value ranking = rivals.clone();
    ranking.insert(static_cast<size_t>(ranks["high"].num()) - 1, own);
    state.set("ranking", ranking);
    playSeries(true);
    EXPECT_EQ(info()["peakDailyCount"], before + points);
    pass(secondsPerHour);
    EXPECT_EQ(info()["peakDailyCount"], before + 2 * points);
    playSeries(false);
    EXPECT_EQ(info()["peakDailyCount"], before + 2 * points) << "a defeat must earn no points";
  }
}

TEST_F(Duel, TheDailyScoreResetsAtThePlayersLocalMidnight) {
  pass(secondsUntilTomorrow(club) + 18 * secondsPerHour);
  playSeries(true);
  double score = info()["peakDailyCount"].num();
  for (int hour = 0; hour < 5; ++hour) {
    pass(secondsPerHour);
    EXPECT_GT(info()["peakDailyCount"].num(), std::exchange(score, info()["peakDailyCount"].num()));
  }
  pass(2 * secondsPerHour);
  EXPECT_LT(info()["peakDailyCount"].num(), score);
  EXPECT_EQ(info()["prePeakDailyCount"], score) << "yesterday's";
}

// The page shows what the day's score pays, and the button what is left of that.
TEST_F(Duel, ThePlayerCanCollectExactlyTheRewardForHisDailyScore) {
  playSeries(true);
  double received = 0;
  for (int hour = 0; hour < 4; ++hour, pass(secondsPerHour)) {
    const double waiting = info()["peakRewardPoint"].num();
    if (waiting > 0) received += waiting, val("peak/receivePeakPoint");
    EXPECT_EQ(club.info["pp"], received);
    double promised = 0;
    for (const Value& step : tables()["PeakRewardNum"].items())
      if (promised == 0 && info()["peakDailyCount"].num() >= step["peakCountReward"].num())
        promised = step["peakPoint"].num();
    EXPECT_EQ(received, promised) << "after " << hour << " hours";
  }
  EXPECT_GT(received, 0);
}

TEST_F(Duel, AnAbsentPlayerCanLoseHisRankToAChallenger) {
  playSeries(true);
  const int rank = info()["rank"].toint();
  state["teams"].clear();  // nobody defends the player's rank
  pass(13 * secondsPerHour);
  EXPECT_EQ(info()["rank"], rank + 1);
  const Value latest = val("peak/recordList")["record"][0];
  EXPECT_FALSE(latest["selfIsAttacker"].isTruthy());
  EXPECT_EQ(latest["result"], "loss");
  EXPECT_EQ(latest["curRank"], rank + 1);
}

TEST_F(Duel, AttackersAdaptTheirTeamOrderOnlyToVisibleDefenders) {
  const auto teams = [&](double first, double second, double third, int shown) {
    return DuelEntrant{
        club,
        {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}},
        {{"peak1", shown}, {"peak2", shown}, {"peak3", shown}},
        Value::record({{"1", {{"power", first}}}, {"2", {{"power", second}}}, {"3", {{"power", third}}}})};
  };
  const DuelEntrant attacker = teams(30, 20, 10, 1);
  EXPECT_EQ(bestAttackOrder(teams(31, 21, 11, 1), attacker), (TeamOrder{3, 1, 2}))
      << "must play the weakest team against the strongest";
  EXPECT_EQ(bestAttackOrder(teams(31, 21, 11, 0), attacker), (TeamOrder{1, 2, 3}))
      << "all defenders are hidden";
}

TEST_F(Duel, SeasonRewardsArePaidOnceAndOnlyToParticipants) {
  pass(15 * secondsPerDay);
  EXPECT_EQ(info()["seasonTag"], 2);
  EXPECT_EQ(paidSeasons(), 0);
  playSeries(true);
  pass(30 * secondsPerDay);  // this season ends, and the next two
  EXPECT_EQ(info()["seasonTag"], 4);
  EXPECT_EQ(info()["rank"], -1) << "each season begins without a rank";
  EXPECT_GT(info()["endTime"].num(), c.host().time.unixTime);
  EXPECT_EQ(paidSeasons(), 1);
  const Value past = val("peak/seasonRank")["historyRankList"];
  EXPECT_EQ(past["1"].size(), 40u);
  EXPECT_EQ(past["2"].size(), 41u);
  const double had = club.info["pp"].num();
  val("mail/collectAll");
  EXPECT_GT(club.info["pp"].num(), had);
}

}  // namespace
}  // namespace club
