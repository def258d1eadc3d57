// Ranks and seasons of the final duel. Every hour, managers earn points for their rank, and two neighbours
// play each other. Twice a day, the manager ranked just below the player challenges him. A season lasts two
// weeks, and its reward depends on the rank.
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "libs/LocalDay.h"
#include "trial/Mail.h"
#include "trial/Peak.h"
#include "trial/Ranking.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr size_t seasonsKept = 5;
constexpr int challengedEvery = 12;  // hours
constexpr size_t challengesWhileAway = 3;

// ---- Seasons ----

void payForRank(const PeakState& at, int rank) {
  for (const Value& row : tables()["PeakRankReward"].items())
    if (row["low"].num() <= rank && (rank <= row["high"].num() || row["high"] == 0))
      return sendMail(at.club, "The Season Is Over",
                      "You finished this season of the Final Duel as No. " + std::to_string(rank) + ".",
                      row["contents"]);
}

void endSeason(const PeakState& at) {
  const Value state = at.state, final = Value::list();
  if (at.isRanked()) payForRank(at, at.rank());
  for (const Value& pid : state["ranking"].items())
    if (at.isRanked() || pid != at.club.info["_id"])
      final.push({{"pid", pid}, {"peakCount", state["scores"][pid].num()}});
  state["seasons"].push({{"id", state.add("season", 1)}, {"ranking", final}});
  if (state["seasons"].size() > seasonsKept) state["seasons"].take(0);
  state["scores"].clear();
  state.set("isRanked", false);
  state.add("began", peakSeasonDuration);
}

// ---- Every hour ----

void beginDay(const PeakState& at, double day) {
  const Value state = at.state;
  if (state["day"] == day) return;
  state.set("dayScoreBefore", state["day"] == day - 1 ? state["dayScore"].num() : 0);
  state.set("dayScore", 0);
  state.set("day", day);
}

void payHour(const PeakState& at) {
  int rank = 0;
  for (const Value& pid : at.state["ranking"].items()) {
    const double points = at.pointsForRank(++rank);
    if (pid != at.club.info["_id"])
      at.state["scores"].add(pid, points);
    else if (at.isRanked())
      at.earnPoints(points);
  }
}

void skipSeasons(const PeakState& at) {
  const double count = std::floor(secondsSince(at.club, at.state, "paidAt") / peakSeasonDuration);
  if (count < 1) return;
  at.state.add("season", count);
  for (const char* moment : {"paidAt", "began"}) at.state.add(moment, count * peakSeasonDuration);
}

void passTime(const PeakState& at) {
  const Value state = at.state;
  if (!state.has("ranking")) return;
  secondsSince(at.club, state, "began");
  size_t challenges = 0;
  while (secondsSince(at.club, state, "paidAt") >= secondsPerHour) {
    const double now = state.add("paidAt", secondsPerHour).num();
    const int hours = state.add("hours", 1).toint();
    beginDay(at, localDayNumber(now));
    payHour(at);
    simulateNeighbourMatch(state["ranking"], at.club.info["_id"], hours);
    if (hours % challengedEvery == 0 && at.isRanked() && challenges++ < challengesWhileAway)
      simulateIncomingChallenge(at);
    if (now < state["began"].num() + peakSeasonDuration) continue;
    endSeason(at);
    skipSeasons(at);
  }
  beginDay(at, dayNumber(at.club));
}

// ---- Rankings ----

Value rowOf(const PeakState& at, const Value& pid) {
  return pid == at.club.info["_id"] ? managerRow(at.club) : managerRow(pid);
}

Value ranksNow(const PeakState& at) {
  const Value rows = Value::list(), board = {{"rankList", rows}};
  int rank = 0;
  for (const Value& pid : at.state["ranking"].items()) {
    const bool isPlayer = pid == at.club.info["_id"];
    const Value row =
        Value::joined(rowOf(at, pid), {{"rank", ++rank}, {"peakCount", at.state["scores"][pid].num()}});
    if (isPlayer && !at.isRanked()) row.set("rank", 0);
    if (isPlayer) board.set("player", row.clone());
    if (row["rank"].num() > 0) rows.push(row);
  }
  return board;
}

Value ranksOfSeasons(const PeakState& at) {
  const Value board = ranksNow(at), past = Value::record();
  for (const Value& one : at.state["seasons"].items()) {
    const Value rows = Value::list();
    for (const Value& manager : one["ranking"].items())
      rows.push(Value::joined(rowOf(at, manager["pid"]),
                              {{"rank", rows.size() + 1}, {"peakCount", manager["peakCount"]}}));
    past.set(one["id"], rows);
  }
  board.set("historyRankList", past);
  return board;
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState at{club, server};
  server.beforeEachReply([=] { passTime(at); });
  server.on("peak/rank", [=](const Value&) {
    at.joinRanking();
    return ranksNow(at);
  });
  server.on("peak/seasonRank", [=](const Value&) {
    at.joinRanking();
    return ranksOfSeasons(at);
  });
});

}  // namespace
}  // namespace club
