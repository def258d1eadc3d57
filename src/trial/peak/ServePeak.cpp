// The final duel: the player's three teams, peak points, and daily tasks
#include <algorithm>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/lineup/LineUps.h"
#include "trial/peak/Peak.h"

namespace club {
namespace {

constexpr int challengesPerPurchase = 3, challengePrice = 50;
constexpr int unranked = -1;

// ---- Teams ----

const LockType::LineUpLockBits& lockBitsOf(const Value& ptid) {
  return lockBitsAt(LockType::peakLocks, ptid);
}

bool hasFootballer(const Value& team, const TrialClub& club, const Value& cid) {
  for (const char* field : {"init", "rep"})
    for (const auto& [seat, pcid] : team[field].entries())
      if (pcid != 0 && club.requireCard(pcid)["cid"] == cid) return true;
  return false;
}

Value saveTeam(const PeakState& peakState, const Value& body) {
  const Value ptid = body["ptid"], team = body.clone(),
              lock = updateCardLocks(peakState.club, team, lockBitsOf(ptid));
  for (const auto& [id, otherTeam] : peakState.state["teams"].entries())
    for (const char* field : {"init", "rep"})
      for (const auto& [seat, pcid] : body[field].entries())
        if (id.text() != ptid.text() && pcid != 0 &&
            hasFootballer(otherTeam, peakState.club, peakState.club.requireCard(pcid)["cid"]))
          throw Refused{"One of these players is already in another team."};
  team.set("tid", ptid);
  peakState.state["teams"].set(ptid.text(), team);
  return {{"lock", lock}};
}

Value numbersByTeam(const Value& request, int min, int max) {
  const Value numbers = Value::record();
  for (const char* team : {"peak1", "peak2", "peak3"})
    numbers.set(team, requireInteger(request[team], min, max, "A team is missing."));
  return numbers;
}

Value infoOf(const PeakState& peakState) {
  peakState.ensureRanking();
  const Value state = peakState.state;
  const double score = peakState.scoreToday(), waitingPoints = state["waiting"].num();
  double pointsToNext = 0;  // the table begins with the highest step, so the last match is the next step
  for (const Value& step : tables()["PeakRewardNum"].items())
    if (step["peakCountReward"].num() > score) pointsToNext = step["peakCountReward"].num() - score;
  const double secondsUntilPayment = secondsPerHour - secondsSince(peakState.club, state, "paidAt"),
               seasonAge = secondsSince(peakState.club, state, "began");
  const Value info = {{"teamOrder", state["order"].clone()},
                      {"team", duelEntrantOf(peakState.club).record()},
                      {"rank", peakState.hasPlayedThisSeason() ? peakState.rank() : unranked},
                      {"peakDailyCount", score},
                      {"prePeakDailyCount", state["dayScoreBefore"].num()},
                      {"peakRewardPoint", waitingPoints},
                      {"sendRewardTime", waitingPoints > 0 ? 0 : secondsUntilPayment},
                      {"nextScoreStageDistance", pointsToNext},
                      {"hideScore", false},
                      {"maxChallengeTimes", PeakState::challengesPerDay},
                      {"peakChallengeTimes", peakState.challengesLeft()},
                      {"buyChallengeCountCost", challengePrice},
                      {"buyChallengeCount", challengesPerPurchase},
                      {"cdRemainTime", peakState.secondsUntilBreakEnds()},
                      {"serverTime", peakState.club.now()},
                      {"endTime", peakState.club.now() + peakSeasonDuration - seasonAge},
                      {"seasonTag", state["season"].num() + 1},
                      {"keepsSeries", true}};
  if (const Value openSeries = latestUnfinishedSeriesOf(peakState); openSeries.isRecord())
    info.set("openSeries", openSeries);
  return info;
}

// ---- Daily tasks ----

int stateOf(const PeakState& peakState, const Value& id, const Value& task) {
  const Value dayRecord = peakState.today();
  if (dayRecord["peakTasks"].has(id)) return RewardStatus::Received;
  const double gameCount = dayRecord[task["type"] == 1 ? "peakGames" : "peakWins"].num();
  return RewardStatus::statusFor(gameCount >= task["condition"].num());
}

Value tasksOf(const PeakState& peakState) {
  const Value list = Value::list();
  for (const auto& [id, row] : tables()["PeakHonor"].entries())
    list.push({{"ID", id},
               {"type", row["type"]},
               {"condition", row["condition"]},
               {"contents", row["contents"]},
               {"status", stateOf(peakState, id, row)}});
  return {{"list", list},
          {"challengeCountToday", peakState.today()["peakGames"].num()},
          {"winChallengeCountToday", peakState.today()["peakWins"].num()}};
}

Value receiveTask(const PeakState& peakState, const Value& id) {
  const Value task = tables()["PeakHonor"][id];
  if (!task.isRecord() || stateOf(peakState, id, task) != RewardStatus::Earned)
    throw Refused{"You can't collect this reward now."};
  const Value dayRecord = peakState.today();
  dayRecord.ensureRecordAt("peakTasks").set(id, 1);
  return {{"contents", peakState.club.give(task["contents"])}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState peakState{club, server};
  server.on("peak/checkOpen", [](const Value&) -> Value { return {{"open", 1}}; });
  server.on("peak/info", [=](const Value&) { return infoOf(peakState); });
  server.on("peak/saveTeam", [=](const Value& body) { return saveTeam(peakState, body); });
  server.on("peak/clearTeam", [=](const Value& body) -> Value {
    peakState.state["teams"].take(body["ptid"].text());
    return {{"lock", updateCardLocks(club, {}, lockBitsOf(body["ptid"]))}};
  });
  server.on("peak/swapTeam", [=](const Value& body) -> Value {
    const Value order = numbersByTeam(body["order"], 1, peak::teamCount);
    if (order["peak1"] == order["peak2"] || order["peak1"] == order["peak3"] ||
        order["peak2"] == order["peak3"])
      throw Refused{"Each of your teams must play a different match."};
    peakState.state.set("order", order);
    return Value::record();
  });
  server.on("peak/hideTeam", [=](const Value& body) -> Value {
    peakState.state.set("shown", numbersByTeam(body["status"], 0, 1));
    return Value::record();
  });
  server.on("peak/receivePeakPoint", [=](const Value&) -> Value {
    const Value points = peakState.state["waiting"];
    if (points.num() <= 0) throw Refused{"There are no peak points to collect yet."};
    club.give({{"pp", points}});
    peakState.state.set("waiting", 0);
    return {{"currPeakPoint", club.info["pp"]}};
  });
  server.on("peak/resetPlayCd", [=](const Value&) -> Value {
    const Value cost = club.pay("d", Prices::duelBreakSkipPrice(peakState.secondsUntilBreakEnds()));
    peakState.state.set("playsAgain", 0);
    return {{"cost", cost}};
  });
  server.on("peak/buyChallenge", [=](const Value&) -> Value {
    const Value cost = club.pay("d", challengePrice);
    peakState.count("peakBought", challengesPerPurchase);
    return {{"cost", cost}};
  });
  server.on("peak/dailyTaskInfo", [=](const Value&) { return tasksOf(peakState); });
  server.on("peak/receiveDailyTaskReward",
            [=](const Value& body) { return receiveTask(peakState, body["taskId"]); });
  const auto waitingTaskCount = [=] {
    return std::ranges::count_if(tasksOf(peakState)["list"].elements(),
                                 [](const Value& task) { return task["status"] == RewardStatus::Earned; });
  };
  const auto newRecordCount = [=] {
    return std::ranges::count_if(peakState.state["past"].elements(),
                                 [](const Value& series) { return series["isNewRecord"].isTruthy(); });
  };
  server.counter("peakDailyTask", [=]() -> Value { return waitingTaskCount(); });
  server.counter("peakRecord", [=]() -> Value { return newRecordCount(); });
  server.counter("peak", [=]() -> Value { return waitingTaskCount() + newRecordCount(); });
});

}  // namespace
}  // namespace club
