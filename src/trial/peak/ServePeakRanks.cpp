// Ranks and seasons of the final duel
#include <cmath>

#include "libs/LocalDay.h"
#include "trial/Serve.h"
#include "trial/mail/Mail.h"
#include "trial/peak/Peak.h"
#include "trial/rank/Ranking.h"

namespace club {
namespace {

constexpr size_t maxPastSeasons = 5;
constexpr int hoursPerChallenge = 12;
constexpr size_t maxChallengesWhileAway = 3;

// ---- Seasons ----

void payForRank(const PeakState& peakState, int rank) {
  sendMail(peakState.club, "The Season Is Over",
           "Your final rank in this season of the Final Duel: " + std::to_string(rank) + ".",
           peakRowForRank("PeakRankReward", rank)["contents"]);
}

void endSeason(const PeakState& peakState) {
  const Value state = peakState.state, finalRanking = Value::list();
  if (peakState.hasPlayedThisSeason()) payForRank(peakState, peakState.rank());
  for (const Value& pid : state["ranking"].items())
    if (peakState.hasPlayedThisSeason() || pid != peakState.club.info["_id"])
      finalRanking.push({{"pid", pid}, {"peakCount", state["scores"][pid].num()}});
  state["seasons"].push({{"id", state.add("season", 1)}, {"ranking", finalRanking}});
  if (state["seasons"].size() > maxPastSeasons) state["seasons"].take(0);
  state["scores"].clear();
  state.set("isRanked", false);
  state.add("began", peakSeasonDuration);
}

// ---- Every hour ----

void beginDay(const PeakState& peakState, double day) {
  const Value state = peakState.state;
  if (state["day"] == day) return;
  state.set("dayScoreBefore", state["day"] == day - 1 ? state["dayScore"].num() : 0);
  state.set("dayScore", 0);
  state.set("day", day);
}

void payHour(const PeakState& peakState) {
  int rank = 0;
  for (const Value& pid : peakState.state["ranking"].items()) {
    ++rank;
    const double points = peakState.hourlyScoreForRank(rank);
    if (pid != peakState.club.info["_id"])
      peakState.state["scores"].add(pid, points);
    else if (peakState.hasPlayedThisSeason())
      peakState.addScore(points);
  }
}

void skipSeasons(const PeakState& peakState) {
  const double count =
      std::floor(secondsSince(peakState.club, peakState.state, "paidAt") / peakSeasonDuration);
  if (count < 1) return;
  peakState.state.add("season", count);
  for (const char* moment : {"paidAt", "began"}) peakState.state.add(moment, count * peakSeasonDuration);
}

void passTime(const PeakState& peakState) {
  const Value state = peakState.state;
  if (!state.has("ranking")) return;
  ensureStartTime(peakState.club, state, "began");
  size_t challengeCount = 0;
  while (secondsSince(peakState.club, state, "paidAt") >= secondsPerHour) {
    const double now = state.add("paidAt", secondsPerHour).num();
    const int hours = state.add("hours", 1).toint();
    beginDay(peakState, localDayNumber(now));
    payHour(peakState);
    simulateMatchBetweenOthers(state["ranking"], peakState.club.info["_id"], hours);
    if (hours % hoursPerChallenge == 0 && peakState.hasPlayedThisSeason() &&
        challengeCount < maxChallengesWhileAway) {
      ++challengeCount;
      simulateIncomingChallenge(peakState);
    }
    if (now < state["began"].num() + peakSeasonDuration) continue;
    endSeason(peakState);
    skipSeasons(peakState);
  }
  beginDay(peakState, dayNumber(peakState.club));
}

// ---- Rankings ----

Value ranksNow(const PeakState& peakState) {
  const Value rows = Value::list(), board = {{"rankList", rows}};
  int rank = 0;
  for (const Value& pid : peakState.state["ranking"].items()) {
    ++rank;
    const bool isPlayer = pid == peakState.club.info["_id"];
    const Value row =
        Value::joinDisjointRecords(managerRow(peakState.club, pid),
                                   {{"rank", rank}, {"peakCount", peakState.state["scores"][pid].num()}});
    if (isPlayer && !peakState.hasPlayedThisSeason()) row.set("rank", 0);
    if (isPlayer) board.set("player", row.clone());
    if (row["rank"].num() > 0) rows.push(row);
  }
  return board;
}

Value ranksOfSeasons(const PeakState& peakState) {
  const Value board = ranksNow(peakState), past = Value::record();
  for (const Value& season : peakState.state["seasons"].items()) {
    const Value rows = Value::list();
    for (const Value& manager : season["ranking"].items())
      rows.push(Value::joinDisjointRecords(managerRow(peakState.club, manager["pid"]),
                                           {{"rank", rows.size() + 1}, {"peakCount", manager["peakCount"]}}));
    past.set(season["id"], rows);
  }
  board.set("historyRankList", past);
  return board;
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState peakState{club, server};
  server.beforeEachReply([=] { passTime(peakState); });
  server.on("peak/rank", [=](const Value&) {
    peakState.ensureRanking();
    return ranksNow(peakState);
  });
  server.on("peak/seasonRank", [=](const Value&) {
    peakState.ensureRanking();
    return ranksOfSeasons(peakState);
  });
});

}  // namespace
}  // namespace club
