// Best-of-three series against other managers in the final duel
#include <algorithm>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/MatchConstants.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/grounds/Grounds.h"
#include "trial/lineup/LineUps.h"
#include "trial/peak/Peak.h"
#include "trial/rank/Ranking.h"

namespace club {
namespace {

constexpr size_t maxPastSeries = 15, maxOpenSeries = 3;

// ---- Opponents ----

constexpr int opponentsOffered = 3;
constexpr int preferredRankDistances[] = {-1, -2, -3, 1, 2, 3, 4, 5, 6, -4, -5, -6};

Value newOpponents(const PeakState& peakState) {
  peakState.ensureRanking();
  const Value ranking = peakState.state["ranking"], opponents = Value::record();
  // Every second offer skips the first choices, so that the player gets other opponents when he asks again.
  int skipCount = peakState.state.add("offersMade", 1).toint() % 2 == 0 ? opponentsOffered : 0;
  for (const int distance : preferredRankDistances) {
    const int rank = peakState.rank() + distance;
    if (rank < 1 || rank > static_cast<int>(ranking.size())) continue;
    if (skipCount > 0) {
      --skipCount;
      continue;
    }
    const Value pid = ranking[rank - 1];
    opponents.set(std::to_string(opponents.size() + 1),
                  Value::joinDisjointRecords(managerRow(pid),
                                             {{"rank", rank}, {"peakTeam", duelEntrantOf(pid).record()}}));
    if (opponents.size() == opponentsOffered) break;
  }
  saveOfferedOpponents(peakState.state, opponents);
  return {{"opponents", opponents}};
}

// ---- The record of a series ----

struct Goals {
  double goals = 0, penalties = 0;
};

Value sideIn(const DuelEntrant& teams, int game, const Goals& goals, bool isWon) {
  const Value side = {{"score", goals.goals}, {"penaltyScore", goals.penalties}, {"win", isWon}},
              team = teams.lineUpInGame(game);
  if (!team.isRecord()) return side;
  side.set("team", true);
  side.set("formationID", team["formationID"]);
  if (team["captain"].num() > 0) side.set("captain", teams.club.requireCard(team["captain"])["cid"]);
  return side;
}

Value decidedByPower(const DuelEntrant& attacker, const DuelEntrant& defender, int game) {
  const bool isWon =
      attacker.lineUpInGame(game).isRecord() && attacker.powerInGame(game) >= defender.powerInGame(game);
  return {{"attacker", sideIn(attacker, game, {.goals = isWon ? 2.0 : 0}, isWon)},
          {"defender", sideIn(defender, game, {.goals = isWon ? 0 : 1.0}, !isWon)}};
}

int winCount(const Value& games, const char* side) {
  int wonCount = 0;
  for (const auto& [number, game] : games.entries()) wonCount += game[side]["win"].isTruthy();
  return wonCount;
}
bool isDecided(const Value& games) {
  return games.size() == peak::teamCount || winCount(games, "attacker") > 1 ||
         winCount(games, "defender") > 1;
}

void deleteRecordings(const PeakState& peakState, const Value& games) {
  for (const auto& [number, game] : games.entries())
    if (game.has("vid")) peakState.state["videos"].take(game["vid"]);
}

void addToHistory(const PeakState& peakState, const Value& series, bool isWon, int oldRank, double time) {
  const Value pastSeries = peakState.state["past"];
  pastSeries.insert(0, Value::joinDisjointRecords(series, {{"isNewRecord", true},
                                                           {"result", isWon ? "victory" : "loss"},
                                                           {"preRank", oldRank},
                                                           {"curRank", peakState.rank()},
                                                           {"time", time}}));
  if (pastSeries.size() > maxPastSeries) deleteRecordings(peakState, pastSeries.take(maxPastSeries)["match"]);
}

// ---- The player's challenges ----

Value seriesRecord(const PeakState& peakState, const Value& series) {
  return {{"challengeId", series["challengeId"]},
          {"selfIsAttacker", true},
          {"attacker", managerRow(peakState.club)},
          {"defender", managerRow(series["pid"])},
          {"list", series["list"].clone()}};
}

Value begin(const PeakState& peakState, const Value& pid) {
  requireOfferedOpponent(peakState.state, pid);
  if (peakState.challengesLeft() <= 0) throw Refused{"You have no challenges left today."};
  if (peakState.secondsUntilBreakEnds() > 0)
    throw Refused{"Your team needs a break. Wait, or skip the break."};
  peakState.count("peakChallenges");
  peakState.state.set("playsAgain", peakState.club.now() + PeakState::breakDuration);
  const Value id = "c" + std::to_string(peakState.nextUniqueNumber()), series = peakState.state["series"];
  series.set(id, {{"challengeId", id}, {"pid", pid}, {"list", Value::record()}});
  if (series.size() > maxOpenSeries) deleteRecordings(peakState, takeOldest(series)["list"]);
  return {{"challengeId", id}};
}

void settle(const PeakState& peakState, const Value& series) {
  const Value games = series["list"], ranking = peakState.state["ranking"];
  const bool isWon = winCount(games, "attacker") > 1;
  const int oldRank = peakState.rank(), rivalRank = rankOf(ranking, series["pid"]);
  const int newRank =
      isWon ? std::min(oldRank, rivalRank) : std::min(oldRank + 1, static_cast<int>(ranking.size()));
  swapRanks(ranking, oldRank, newRank);
  const int oldShownRank = peakState.hasPlayedThisSeason() ? oldRank : 0;
  peakState.state.set("isRanked", true);
  if (isWon) peakState.addScore(peakState.hourlyScoreForRank(newRank));
  peakState.count("peakGames", static_cast<double>(games.size()));
  peakState.count("peakWins", winCount(games, "attacker"));
  const Value record = seriesRecord(peakState, series);
  record.set("match", record.take("list"));
  addToHistory(peakState, record, isWon, oldShownRank, peakState.club.now());
  peakState.state["series"].take(series["challengeId"]);
}

Value addGame(const PeakState& peakState, const Value& series, const Value& game) {
  const Value games = series["list"];
  games.set(std::to_string(games.size() + 1), game);
  const Value reply = seriesRecord(peakState, series);
  if (isDecided(games)) settle(peakState, series);
  return reply;
}

Value gameOf(const PeakState& peakState, const PlayedMatch& played, const DuelEntrant& ownTeams,
             const DuelEntrant& rivalTeams, int number) {
  const auto goalsOf = [&](const char* side) {
    const Value statistics = played.statistics[side];
    return Goals{statistics["score"].num(), statistics["penaltyScore"].num()};
  };
  const Value vid = "v" + std::to_string(peakState.nextUniqueNumber());
  peakState.state["videos"].set(vid, played.recording());
  return {{"attacker", sideIn(ownTeams, number, goalsOf("player"), played.isWon())},
          {"defender", sideIn(rivalTeams, number, goalsOf("opponent"), !played.isWon())},
          {"vid", vid},
          {"version", played.request["version"]}};
}

// The player can change his teams between two matches, and he can own the same card several times.
std::vector<std::string> starterCids(const TrialClub& club, const Value& team) {
  std::vector<std::string> cids;
  for (const auto& [position, pcid] : team["init"].entries())
    if (pcid != 0) cids.push_back(club.requireCard(pcid)["cid"].text());
  return cids;
}

void requireNewStarters(const Value& series, const std::vector<std::string>& cids) {
  for (const std::string& cid : cids)
    if (series["starters"].has(cid))
      throw Refused{tables()["Card"][cid]["name"].text() +
                    " has already started a match of this final duel. Change your teams or their order."};
}

void recordStarters(const Value& series, const std::vector<std::string>& cids) {
  for (const std::string& cid : cids) series.ensureRecordAt("starters").set(cid, 1);
}

Value play(const PeakState& peakState, const Value& body, bool isSweep) {
  const Value id = body["challengeId"], series = peakState.state["series"][id];
  if (series.isAbsent()) throw Refused{"This series is over."};
  const int number = static_cast<int>(series["list"].size()) + 1;
  if (body["challengeOrder"] != number) throw Refused{"This match has already been played."};
  const DuelEntrant ownTeams = duelEntrantOf(peakState.club), rivalTeams = duelEntrantOf(series["pid"]);
  const Value team = ownTeams.lineUpInGame(number), reply = {{"needMatch", false}};
  const std::vector<std::string> starters = starterCids(peakState.club, team);
  requireNewStarters(series, starters);
  if (isSweep && team.isRecord())
    reply.set("sweepConsume",
              {{"item", Value::list({peakState.club.take("item", CommonConstants::SweepItemId)})}});
  if (isSweep || !team.isRecord()) {
    recordStarters(series, starters);
    reply.set(isSweep ? "settlement" : "matchData",
              addGame(peakState, series, decidedByPower(ownTeams, rivalTeams, number)));
    return reply;
  }
  const Value match = matchAgainst(peakState.club, rivalTeams.club, match::MatchType::PEAK, team,
                                   rivalTeams.lineUpInGame(number));
  match["baseInfo"].set("matchTime", match::MatchTime::ShootOut);
  const std::string kind = "Peak" + std::to_string(team["ptid"].toint() + 1);
  applyGrassAndWeather(peakState.club, kind.c_str(), match);
  reply.set("needMatch", true);
  reply.set("tid", team["tid"]);
  reply.set("matchData", beginMatch(peakState.club, peakState.server, match, [=](const PlayedMatch& played) {
              recordStarters(series, starters);
              return addGame(peakState, series, gameOf(peakState, played, ownTeams, rivalTeams, number));
            }));
  return reply;
}

// ---- Challenges by other managers ----

DuelEntrant reordered(const DuelEntrant& teams, const TeamOrder& order) {
  DuelEntrant result = teams;
  result.lineUps = Value::record();
  for (int game = 1; game <= peak::teamCount; ++game)
    result.lineUps.set(std::to_string(game), teams.lineUpInGame(order[static_cast<size_t>(game - 1)]));
  return result;
}

// ---- History ----

Value history(const PeakState& peakState) {
  const Value pastSeries = peakState.state["past"].clone();
  for (const Value& series : pastSeries.items())
    series.set("timeDistance", peakState.club.now() - series["time"].num());
  for (const Value& series : peakState.state["past"].items()) series.set("isNewRecord", false);
  return {{"record", pastSeries}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState peakState{club, server};
  server.on("peak/newOpponent", [=](const Value&) { return newOpponents(peakState); });
  server.on("peak/canSweepChallenge", [](const Value&) -> Value { return {{"inSweepTime", true}}; });
  server.on("peak/initChallenge", [=](const Value& body) { return begin(peakState, body["pid"]); });
  server.on("peak/challenge", [=](const Value& body) { return play(peakState, body, false); });
  server.on("peak/sweepChallenge", [=](const Value& body) { return play(peakState, body, true); });
  // Does nothing, because the series has already been settled
  server.on("peak/challengeOver", [](const Value&) { return Value::record(); });
  server.on("peak/recordList", [=](const Value&) { return history(peakState); });
  server.on("peak/viewVideo",
            [=](const Value& body) { return replayOf(peakState.state["videos"][body["videoId"]]); });
});

}  // namespace

Value latestUnfinishedSeriesOf(const PeakState& peakState) {
  const Value openSeries = peakState.state["series"];
  Value latest;
  for (const auto& [id, series] : openSeries.entries()) latest = series;
  return latest.isRecord() ? seriesRecord(peakState, latest) : Value();
}

void simulateIncomingChallenge(const PeakState& peakState) {
  const Value ranking = peakState.state["ranking"];
  const int oldRank = peakState.rank();
  const Value rival = ranking[oldRank];  // the manager one rank below, because indexes start at 0
  if (rival.isAbsent()) return;
  const DuelEntrant ownTeams = duelEntrantOf(peakState.club), rivalTeams = duelEntrantOf(rival),
                    attacker = reordered(rivalTeams, bestAttackOrder(ownTeams, rivalTeams));
  const Value games = Value::record();
  for (int game = 1; !isDecided(games); ++game)
    games.set(std::to_string(game), decidedByPower(attacker, ownTeams, game));
  const bool isLost = winCount(games, "attacker") > 1;
  if (isLost) swapRanks(ranking, oldRank, oldRank + 1);
  addToHistory(peakState,
               {{"selfIsAttacker", false},
                {"attacker", managerRow(rival)},
                {"defender", managerRow(peakState.club)},
                {"match", games}},
               !isLost, oldRank, peakState.state["paidAt"].num());
}

}  // namespace club
