// The final duel apart from its matches: the player's three teams, peak points, challenges and daily tasks
#include <algorithm>
#include <cmath>

#include "core/AccountConstants.h"
#include "core/GameRules.h"
#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/LineUps.h"
#include "trial/Mail.h"
#include "trial/Peak.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int boughtAtOnce = 3, challengePrice = 50;
constexpr double unranked = -1;

// ---- Teams ----

const LockType::LineUpLockBits& marksOf(const Value& ptid) { return lockBitsAt(LockType::peak, ptid); }

bool plays(const Value& team, const TrialClub& club, const Value& cid) {
  for (const char* part : {"init", "rep"})
    for (const auto& [seat, pcid] : team[part].entries())
      if (pcid != 0 && club.ownCard(pcid)["cid"] == cid) return true;
  return false;
}

Value saveTeam(const PeakState& at, const Value& body) {
  const Value ptid = body["ptid"], team = body.clone();
  const Value lock = updateLineUpLocks(at.club, {}, marksOf(ptid));
  for (const auto& [id, other] : at.state["teams"].entries())
    for (const char* part : {"init", "rep"})
      for (const auto& [seat, pcid] : body[part].entries())
        if (id.text() != ptid.text() && pcid != 0 && plays(other, at.club, at.club.ownCard(pcid)["cid"]))
          throw Refused{"One of these players is already in another team."};
  team.set("tid", ptid);
  at.state["teams"].set(ptid.text(), team);
  for (const auto& [pcid, mark] : updateLineUpLocks(at.club, team, marksOf(ptid)).entries())
    lock.set(pcid, mark);
  return {{"lock", lock}};
}

Value ofTeams(const Value& request, int least, int most) {
  const Value all = Value::record();
  for (const char* team : {"peak1", "peak2", "peak3"})
    all.set(team, requireInteger(request[team], least, most, "A team is missing."));
  return all;
}

// `sendRewardTime` is 0 if the player can collect points. Otherwise, it is the time until the next hour, when
// new points may arrive.
Value infoOf(const PeakState& at) {
  at.joinRanking();
  const Value state = at.state;
  const double score = at.scoreToday(), waiting = state["waiting"].num();
  double next = 0;
  for (const Value& step : tables()["PeakRewardNum"].items())
    if (step["peakCountReward"].num() > score) next = step["peakCountReward"].num() - score;
  const double untilHour = secondsPerHour - secondsSince(at.club, state, "paidAt"),
               seasonAge = secondsSince(at.club, state, "began");
  const Value info =
      Value::joined({{"teamOrder", state["order"].clone()}, {"team", duelTeamsOf(at.club).record()}},
                    {{"rank", at.isRanked() ? Value(at.rank()) : Value(unranked)},
                     {"peakDailyCount", score},
                     {"prePeakDailyCount", state["dayScoreBefore"].num()},
                     {"peakRewardPoint", waiting},
                     {"sendRewardTime", waiting > 0 ? 0 : untilHour},
                     {"nextScoreStageDistance", next},
                     {"hideScore", false},
                     {"maxChallengeTimes", PeakState::challengesPerDay},
                     {"peakChallengeTimes", at.challengesLeft()},
                     {"buyChallengeCountCost", challengePrice},
                     {"buyChallengeCount", boughtAtOnce},
                     {"cdRemainTime", at.secondsUntilBreakEnds()},
                     {"serverTime", at.club.now()},
                     {"endTime", at.club.now() + peakSeasonDuration - seasonAge},
                     {"seasonTag", state["season"].num() + 1}});
  info.set("keepsSeries", true);
  if (const Value open = unfinishedSeriesOf(at); open.isRecord()) info.set("openSeries", open);
  return info;
}

// ---- Daily tasks ----

int stateOf(const PeakState& at, const Value& id, const Value& task) {
  const Value done = today(at.club);
  if (done["peakTasks"].has(id)) return RewardStatus::Received;
  const double reached = done[task["type"] == 1 ? "peakGames" : "peakWins"].num();
  return RewardStatus::statusFor(reached >= task["condition"].num());
}

Value tasksOf(const PeakState& at) {
  const Value list = Value::list();
  for (const auto& [id, row] : tables()["PeakHonor"].entries())
    list.push({{"ID", id},
               {"type", row["type"]},
               {"condition", row["condition"]},
               {"contents", row["contents"]},
               {"status", stateOf(at, id, row)}});
  return {{"list", list},
          {"challengeCountToday", today(at.club)["peakGames"].num()},
          {"winChallengeCountToday", today(at.club)["peakWins"].num()}};
}

Value receiveTask(const PeakState& at, const Value& id) {
  const Value task = tables()["PeakHonor"][id];
  if (!task.isRecord() || stateOf(at, id, task) != RewardStatus::Earned)
    throw Refused{"You can't collect this reward now."};
  const Value done = today(at.club);
  done.ensureRecordAt("peakTasks").set(id, 1);
  return {{"contents", at.club.give(task["contents"])}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState at{club, server};
  server.on("peak/checkOpen", [](const Value&) -> Value { return {{"open", 1}}; });
  server.on("peak/info", [=](const Value&) { return infoOf(at); });
  server.on("peak/saveTeam", [=](const Value& body) { return saveTeam(at, body); });
  server.on("peak/clearTeam", [=](const Value& body) -> Value {
    at.state["teams"].take(body["ptid"].text());
    return {{"lock", updateLineUpLocks(club, {}, marksOf(body["ptid"]))}};
  });
  server.on("peak/swapTeam", [=](const Value& body) -> Value {
    const Value order = ofTeams(body["order"], 1, peak::teams);
    if (order["peak1"] == order["peak2"] || order["peak1"] == order["peak3"] ||
        order["peak2"] == order["peak3"])
      throw Refused{"Two teams can't play the same match."};
    at.state.set("order", order);
    return Value::record();
  });
  server.on("peak/hideTeam", [=](const Value& body) -> Value {
    at.state.set("shown", ofTeams(body["status"], 0, 1));
    return Value::record();
  });
  server.on("peak/receivePeakPoint", [=](const Value&) -> Value {
    const Value waiting = at.state["waiting"];
    if (waiting.num() <= 0) throw Refused{"There are no peak points to collect yet."};
    club.give({{"pp", waiting}});
    at.state.set("waiting", 0);
    return {{"currPeakPoint", club.info["pp"]}};
  });
  server.on("peak/resetPlayCd", [=](const Value&) -> Value {
    const Value cost = club.pay("d", 10 * std::ceil(at.secondsUntilBreakEnds() / 120));
    at.state.set("playsAgain", 0);
    return {{"cost", cost}};
  });
  server.on("peak/buyChallenge", [=](const Value&) -> Value {
    const Value cost = club.pay("d", challengePrice);
    at.count("peakBought", boughtAtOnce);
    return {{"cost", cost}};
  });
  server.on("peak/dailyTaskInfo", [=](const Value&) { return tasksOf(at); });
  server.on("peak/receiveDailyTaskReward",
            [=](const Value& body) { return receiveTask(at, body["taskId"]); });
  const auto waitingTaskCount = [=] {
    return std::ranges::count_if(tasksOf(at)["list"].elements(),
                                 [](const Value& task) { return task["status"] == RewardStatus::Earned; });
  };
  const auto newRecordCount = [=] {
    return std::ranges::count_if(at.state["past"].elements(),
                                 [](const Value& series) { return series["isNewRecord"].isTrue(); });
  };
  server.counter("peakDailyTask", [=]() -> Value { return waitingTaskCount(); });
  server.counter("peakRecord", [=]() -> Value { return newRecordCount(); });
  server.counter("peak", [=]() -> Value { return waitingTaskCount() + newRecordCount(); });
});

}  // namespace
}  // namespace club
