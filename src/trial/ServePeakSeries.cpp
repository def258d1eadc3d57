// Series of the final duel: opponents, matches, changes of rank, and challenges by other managers
#include <algorithm>
#include <array>
#include <string>

#include "core/GameRules.h"
#include "core/TableConstants.h"
#include "game/match/MatchConstants.h"
#include "trial/Grounds.h"
#include "trial/LineUps.h"
#include "trial/Peak.h"
#include "trial/Ranking.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr size_t seriesKept = 15, openSeriesKept = 3;
constexpr int shootOutAfterDraw = 3;  // value of `matchTime`

// ---- Opponents ----

// `nearbyRanks` are relative to the player's, in order of preference. Every other offer skips the first
// three, so that the player sees different opponents.
constexpr int opponentsOffered = 3;
constexpr int nearbyRanks[] = {-1, -2, -3, 1, 2, 3, 4, 5, 6, -4, -5, -6};

Value newOpponents(const PeakState& at) {
  at.joinRanking();
  const Value ranking = at.state["ranking"], offered = Value::record();
  int skipped = at.state.add("offersMade", 1).toint() % 2 == 0 ? opponentsOffered : 0;
  for (const int distance : nearbyRanks) {
    const int rank = at.rank() + distance;
    if (rank < 1 || rank > static_cast<int>(ranking.size()) || skipped-- > 0) continue;
    const Value pid = ranking[rank - 1];
    offered.set(std::to_string(offered.size() + 1),
                Value::joined(managerRow(pid), {{"rank", rank}, {"peakTeam", duelTeamsOf(pid).record()}}));
    if (offered.size() == opponentsOffered) break;
  }
  saveOfferedRivals(at.state, offered);
  return {{"opponents", offered}};
}

// ---- The record of a series ----

struct Goals {
  double goals = 0, penalties = 0;
};

Value sideIn(const DuelTeams& teams, int game, const Goals& scored, bool isWon) {
  const Value side = {{"score", scored.goals}, {"penaltyScore", scored.penalties}, {"win", isWon}},
              team = teams.lineUpInGame(game);
  if (!team.isRecord()) return side;
  side.set("team", true);
  side.set("formationID", team["formationID"]);
  if (team["captain"].num() > 0) side.set("captain", teams.club.ownCard(team["captain"])["cid"]);
  return side;
}

Value decidedByPower(const DuelTeams& attacker, const DuelTeams& defender, int game) {
  const bool isWon =
      attacker.lineUpInGame(game).isRecord() && attacker.powerInGame(game) >= defender.powerInGame(game);
  return {{"attacker", sideIn(attacker, game, {.goals = isWon ? 2.0 : 0}, isWon)},
          {"defender", sideIn(defender, game, {.goals = isWon ? 0 : 1.0}, !isWon)}};
}

int wins(const Value& games, const char* side) {
  int won = 0;
  for (const auto& [number, game] : games.entries()) won += game[side]["win"].isTrue();
  return won;
}
bool isDecided(const Value& games) {
  return games.size() == peak::teams || wins(games, "attacker") > 1 || wins(games, "defender") > 1;
}

void forgetVideos(const PeakState& at, const Value& games) {
  for (const auto& [number, game] : games.entries())
    if (game.has("vid")) at.state["videos"].take(game["vid"]);
}

void addToHistory(const PeakState& at, const Value& series, bool isWon, int before, double time) {
  const Value past = at.state["past"];
  past.insert(0, Value::joined(series, {{"isNewRecord", true},
                                        {"result", isWon ? "victory" : "loss"},
                                        {"preRank", before},
                                        {"curRank", at.rank()},
                                        {"time", time}}));
  if (past.size() > seriesKept) forgetVideos(at, past.take(seriesKept)["match"]);
}

// ---- The player's challenges ----

Value shownAs(const PeakState& at, const Value& series) {
  return {{"challengeId", series["challengeId"]},
          {"selfIsAttacker", true},
          {"attacker", managerRow(at.club)},
          {"defender", managerRow(series["pid"])},
          {"list", series["list"].clone()}};
}

Value begin(const PeakState& at, const Value& pid) {
  requireOfferedRival(at.state, pid);
  if (at.challengesLeft() <= 0) throw Refused{"You have no challenges left today."};
  if (at.secondsUntilBreakEnds() > 0) throw Refused{"Your team needs a break. Wait, or skip the break."};
  at.count("peakChallenges");
  at.state.set("playsAgain", at.club.now() + PeakState::breakDuration);
  const Value id = "c" + std::to_string(at.nextUniqueNumber()), series = at.state["series"];
  series.set(id, {{"challengeId", id}, {"pid", pid}, {"list", Value::record()}});
  if (series.size() > openSeriesKept) forgetVideos(at, series.take((*series.entries().begin()).key)["list"]);
  return {{"challengeId", id}};
}

// After a win, the player takes the rank of a higher-ranked opponent. After a defeat, he drops one rank.
void settle(const PeakState& at, const Value& series) {
  const Value games = series["list"], ranking = at.state["ranking"];
  const bool isWon = wins(games, "attacker") > 1;
  const int before = at.rank(), rival = rankOf(ranking, series["pid"]);
  const int after = isWon ? std::min(before, rival) : std::min(before + 1, static_cast<int>(ranking.size()));
  swapRanks(ranking, before, after);
  const int shownBefore = at.isRanked() ? before : 0;
  at.state.set("isRanked", true);
  if (isWon) at.earnPoints(at.pointsForRank(after));
  at.count("peakGames", static_cast<double>(games.size()));
  at.count("peakWins", wins(games, "attacker"));
  const Value past = shownAs(at, series);
  past.set("match", past.take("list"));
  addToHistory(at, past, isWon, shownBefore, at.club.now());
  at.state["series"].take(series["challengeId"]);
}

// Settles a decided series immediately, because the player may close the client before it requests the
// result.
Value addGame(const PeakState& at, const Value& series, const Value& game) {
  const Value games = series["list"];
  games.set(std::to_string(games.size() + 1), game);
  const Value shown = shownAs(at, series);
  if (isDecided(games)) settle(at, series);
  return shown;
}

Value gameOf(const PeakState& at, const PlayedMatch& played, const DuelTeams& own, const DuelTeams& rival,
             int number) {
  const auto goalsOf = [&](const char* side) {
    const Value statistics = played.statistics[side];
    return Goals{statistics["score"].num(), statistics["penaltyScore"].num()};
  };
  const Value vid = "v" + std::to_string(at.nextUniqueNumber());
  at.state["videos"].set(vid, played.video());
  return {{"attacker", sideIn(own, number, goalsOf("player"), played.isWon())},
          {"defender", sideIn(rival, number, goalsOf("opponent"), !played.isWon())},
          {"vid", vid},
          {"version", played.request["version"]}};
}

Value play(const PeakState& at, const Value& body, bool isRush) {
  const Value id = body["challengeId"], series = at.state["series"][id];
  if (series.isAbsent()) throw Refused{"This series is over."};
  const int number = static_cast<int>(series["list"].size()) + 1;
  if (body["challengeOrder"] != number) throw Refused{"This match has already been played."};
  const DuelTeams own = duelTeamsOf(at.club), rival = duelTeamsOf(series["pid"]);
  const Value team = own.lineUpInGame(number), reply = {{"needMatch", false}};
  if (isRush && team.isRecord())
    reply.set("sweepConsume", {{"item", Value::list({at.club.take("item", CommonConstants::SweepItemId)})}});
  if (isRush || !team.isRecord()) {
    reply.set(isRush ? "settlement" : "matchData", addGame(at, series, decidedByPower(own, rival, number)));
    return reply;
  }
  const Value match =
      matchAgainst(at.club, rival.club, match::MatchType::PEAK, team, rival.lineUpInGame(number));
  match["baseInfo"].set("matchTime", shootOutAfterDraw);
  const std::string kind = "Peak" + std::to_string(team["ptid"].toint() + 1);
  applyGrassAndWeather(at.club, kind.c_str(), match);
  reply.set("needMatch", true);
  reply.set("matchData", beginMatch(at.club, at.server, match, [=](const PlayedMatch& played) {
              return addGame(at, series, gameOf(at, played, own, rival, number));
            }));
  return reply;
}

// ---- Challenges by other managers ----

DuelTeams reordered(const DuelTeams& teams, const TeamOrder& order) {
  DuelTeams other = teams;
  other.lineUps = Value::record();
  for (int place = 1; place <= peak::teams; ++place)
    other.lineUps.set(std::to_string(place), teams.lineUpInGame(order[static_cast<size_t>(place - 1)]));
  return other;
}

// ---- History ----

Value history(const PeakState& at) {
  const Value shown = at.state["past"].clone();
  for (const Value& one : shown.items()) one.set("timeDistance", at.club.now() - one["time"].num());
  for (const Value& one : at.state["past"].items()) one.set("isNewRecord", false);
  return {{"record", shown}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState at{club, server};
  server.on("peak/newOpponent", [=](const Value&) { return newOpponents(at); });
  server.on("peak/canSweepChallenge", [](const Value&) -> Value { return {{"inSweepTime", true}}; });
  server.on("peak/initChallenge", [=](const Value& body) { return begin(at, body["pid"]); });
  server.on("peak/challenge", [=](const Value& body) { return play(at, body, false); });
  server.on("peak/sweepChallenge", [=](const Value& body) { return play(at, body, true); });
  // The series has already been settled
  server.on("peak/challengeOver", [](const Value&) { return Value::record(); });
  server.on("peak/recordList", [=](const Value&) { return history(at); });
  server.on("peak/viewVideo",
            [=](const Value& body) { return replayOf(at.state["videos"][body["videoId"]]); });
});

}  // namespace

Value unfinishedSeriesOf(const PeakState& at) {
  const Value all = at.state["series"];
  Value latest;
  for (const auto& [id, series] : all.entries()) latest = series;
  return latest.isRecord() ? shownAs(at, latest) : Value();
}

void simulateIncomingChallenge(const PeakState& at) {
  const Value ranking = at.state["ranking"];
  const int before = at.rank();
  const Value rival = ranking[before];
  if (rival.isAbsent()) return;
  const DuelTeams own = duelTeamsOf(at.club), visible = duelTeamsOf(rival),
                  attacker = reordered(visible, bestAttackOrder(own, visible));
  const Value games = Value::record();
  for (int game = 1; !isDecided(games); ++game)
    games.set(std::to_string(game), decidedByPower(attacker, own, game));
  const bool isLost = wins(games, "attacker") > 1;
  if (isLost) swapRanks(ranking, before, before + 1);
  addToHistory(at,
               {{"selfIsAttacker", false},
                {"attacker", managerRow(rival)},
                {"defender", managerRow(at.club)},
                {"match", games}},
               !isLost, before, at.state["paidAt"].num());
}

}  // namespace club
