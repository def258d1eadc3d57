// The matches of the peak series: against whom, game by game, and those of the past.
#include <algorithm>
#include <string>

#include "core/GameRules.h"
#include "core/TableConstants.h"
#include "game/match/MatchConstants.h"
#include "trial/Grounds.h"
#include "trial/LineUps.h"
#include "trial/Peak.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int opponentsOffered = 3;
constexpr int scoreOfAWin = 120, scoreOfALoss = 40, ranksOfAWin = 3;
constexpr size_t seriesKept = 15, underWay = 3;

// ---- Opponents ----

Value opponent(const Value& pid, int rank) {
  const Value line = managerRow(pid);
  return Value::joined(line, {{"rank", rank}, {"peakTeam", peakTeamsOf({{"power", line["power"]}})}});
}

// The next who is stronger and two behind him, or peers of theirs the next time
Value newOpponents(const PeakState& at) {
  const Value offered = Value::record(), all = managers();  // the strongest first
  const double own = managerRow(at.club)["power"].num();
  const auto stronger =
      std::ranges::count_if(all.elements(), [=](const Value& one) { return one["power"].num() > own; });
  const int next = std::clamp(static_cast<int>(stronger), 1, managerCount + 1 - opponentsOffered),
            draw = at.nextId();
  for (int slot = 1; slot <= opponentsOffered; ++slot)
    offered.set(std::to_string(slot), opponent(peerOf(next + opponentsOffered - slot, draw % peersPerManager),
                                               std::max(1, at.state["rank"].toint() - slot)));
  saveOfferedRivals(at.state, offered);
  return {{"opponents", offered}};
}

// ---- A series ----

void forgetVideos(const PeakState& at, const Value& games) {
  for (const auto& [number, game] : games.entries())
    if (game.has("vid")) at.state["videos"].take(game["vid"]);
}

Value sideIn(const TrialClub& club, const Value& team, double goals, bool won) {
  const Value side = {{"score", goals}, {"win", won}};
  if (!team.isRecord()) return side;
  side.set("team", true);
  side.set("formationID", team["formationID"]);
  if (team["captain"].num() > 0) side.set("captain", club.ownCard(team["captain"])["cid"]);
  return side;
}

Value begin(const PeakState& at, const Value& pid) {
  requireOffered(at.state, pid);
  if (at.challengesLeft() <= 0) throw Refused{"No more challenges today."};
  if (at.secondsUntilRested() > 0) throw Refused{"Your players need a break."};
  at.count("peakChallenges");
  at.state.set("playsAgain", at.club.now() + PeakState::restTime);
  const Value id = "c" + std::to_string(at.nextId()), series = at.state["series"];
  series.set(id, {{"challengeId", id}, {"pid", pid}, {"list", Value::record()}});
  if (series.size() > underWay)  // the first was given up
    forgetVideos(at, series.take((*series.entries().begin()).key)["list"]);
  return {{"challengeId", id}};
}

Value seriesOf(const PeakState& at, const Value& id) {
  const Value series = at.state["series"][id];
  if (series.isAbsent()) throw Refused{"This series is over."};
  return series;
}

int wins(const Value& series, const char* side) {
  int won = 0;
  for (const auto& [number, game] : series["list"].entries()) won += game[side]["win"].isTrue();
  return won;
}
bool isDecided(const Value& series) {
  return series["list"].size() == peak::teams || wins(series, "attacker") > 1 || wins(series, "defender") > 1;
}

Value shownAs(const PeakState& at, const Value& series) {
  return {{"challengeId", series["challengeId"]},
          {"selfIsAttacker", true},
          {"attacker", managerRow(at.club)},
          {"defender", managerRow(series["pid"])},
          {"list", series["list"].clone()}};
}

void enter(const PeakState& at, const Value& series, int game, double goals, double against, bool won,
           const Value& video = {}) {
  const TrialClub rival = clubOf(series["pid"]);
  const Value team = at.teamAt(game), theirs = game <= opponentTeamCount ? lineUpInUse(rival) : Value();
  const Value record = {{"attacker", sideIn(at.club, team, goals, won)},
                        {"defender", sideIn(rival, theirs, against, !won)}};
  if (video.isRecord()) {
    record.set("vid", "v" + std::to_string(at.nextId()));
    record.set("version", video["version"]);
    at.state["videos"].set(record["vid"], video["match"]);
  }
  series["list"].set(std::to_string(game), record);
}

// One side may have no team there; else the game is played, or the stronger one wins a rush.
Value play(const PeakState& at, const Value& body, bool sweeps) {
  const Value series = seriesOf(at, body["challengeId"]);
  const int game = static_cast<int>(series["list"].size()) + 1;
  if (isDecided(series) || body["challengeOrder"] != game) throw Refused{"This game has been played."};
  const Value team = at.teamAt(game);
  const bool isOwnThere = team.isRecord(), isOtherThere = game <= opponentTeamCount;
  const Value reply = {{"needMatch", false}};
  if (sweeps && isOwnThere && isOtherThere)  // else there is nothing to rush
    reply.set("sweepConsume", {{"item", Value::list({at.club.take("item", CommonConstants::SweepItemId)})}});
  if (sweeps || !isOwnThere || !isOtherThere) {
    const bool won = isOwnThere && (!isOtherThere || managerRow(at.club)["power"].num() >=
                                                         managerRow(series["pid"])["power"].num());
    enter(at, series, game, won ? 2 : 0, won ? 0 : 1, won);
    reply.set(sweeps ? "settlement" : "matchData", shownAs(at, series));
    return reply;
  }
  const Value match = matchAgainst(at.club, clubOf(series["pid"]), match::MatchType::PEAK, team);
  const std::string kind = "Peak" + std::to_string(team["ptid"].toint() + 1);
  playOnGrounds(at.club, kind.c_str(), match);
  reply.set("needMatch", true);
  reply.set("matchData", beginMatch(at.club, at.server, match, [=](const Played& played) {
              enter(at, series, game, played.goalsFor(), played.goalsAgainst(), played.isWon(),
                    {{"match", played.video()}, {"version", played.request["version"]}});
              return shownAs(at, series);
            }));
  return reply;
}

Value end(const PeakState& at, const Value& id) {
  const Value series = at.state["series"][id];
  if (series.isAbsent() || !isDecided(series)) return Value::record();  // a second call changes nothing
  const bool won = wins(series, "attacker") > 1;
  const double before = at.state["rank"].num(), after = won ? std::max(1.0, before - ranksOfAWin) : before;
  at.state.set("rank", after);
  const int score = won ? scoreOfAWin : scoreOfALoss;
  const double paid = at.rewardRowToday()["peakPoint"].num();
  at.state.add("score", score);
  at.count("peakScore", score);
  at.state.add("waiting", at.rewardRowToday()["peakPoint"].num() - paid);
  at.count("peakGames", static_cast<double>(series["list"].size()));
  at.count("peakWins", wins(series, "attacker"));
  const Value past = shownAs(at, series);
  past.set("match", past.take("list"));
  past.set("isNewRecord", true);
  past.set("result", won ? "victory" : "loss");
  past.set("preRank", before);
  past.set("curRank", after);
  past.set("time", at.club.now());
  const Value all = at.state["past"];
  all.insert(0, past);
  if (all.size() > seriesKept) forgetVideos(at, all.take(seriesKept)["match"]);
  at.state["series"].take(id);
  return Value::record();
}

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
  server.on("peak/challengeOver", [=](const Value& body) { return end(at, body["challengeId"]); });
  server.on("peak/recordList", [=](const Value&) { return history(at); });
  server.on("peak/viewVideo",
            [=](const Value& body) { return replayOf(at.state["videos"][body["videoId"]]); });
  server.counter("peakRecord", [=]() -> Value {
    return std::ranges::count_if(at.state["past"].elements(),
                                 [](const Value& one) { return one["isNewRecord"].isTrue(); });
  });
});

}  // namespace
}  // namespace club
