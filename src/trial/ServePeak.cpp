// The peak series around its matches: the manager's three teams, points by the hour, tasks of the day, and
// ranks.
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

constexpr int boughtAtOnce = 3, challengePrice = 50, pointsAnHour = 60;
constexpr double season = 14 * secondsPerDay;

// ---- Teams ----

const LockType::LineUp& marksOf(const Value& ptid) { return lockBitsAt(LockType::peak, ptid); }

bool plays(const Value& team, const TrialClub& club, const Value& cid) {
  for (const char* part : {"init", "rep"})
    for (const auto& [seat, pcid] : team[part].entries())
      if (pcid != 0 && club.ownCard(pcid)["cid"] == cid) return true;
  return false;
}

Value saveTeam(const PeakState& at, const Value& body) {
  const Value ptid = body["ptid"], team = body.clone();
  const Value lock = lineUpLock(at.club, {}, marksOf(ptid));  // only of those who were in it
  for (const auto& [id, other] : at.state["teams"].entries())
    for (const char* part : {"init", "rep"})
      for (const auto& [seat, pcid] : body[part].entries())
        if (id.text() != ptid.text() && pcid != 0 && plays(other, at.club, at.club.ownCard(pcid)["cid"]))
          throw Refused{"One of them plays in another team."};
  team.set("tid", ptid);
  at.state["teams"].set(ptid.text(), team);
  for (const auto& [pcid, mark] : lineUpLock(at.club, team, marksOf(ptid)).entries()) lock.set(pcid, mark);
  return {{"lock", lock}};
}

// What a request says of each
Value ofTeams(const Value& request, int least, int most) {
  const Value all = Value::record();
  for (const char* team : {"peak1", "peak2", "peak3"})
    all.set(team, requireInteger(request[team], least, most, "A team is missing."));
  return all;
}

Value infoOf(const PeakState& at) {
  const Value lineUps = Value::record(), flags = Value::record();
  for (int index = 1; index <= peak::teams; ++index) {
    const Value team = at.teamAt(index);
    if (team.isRecord()) lineUps.set(std::to_string(index), team.clone());
    flags.set(std::to_string(index), team.isRecord());
  }
  const Value state = at.state, steps = tables()["PeakRewardNum"];
  const double score = at.scoreToday();
  double next = 0;
  for (const Value& step : steps.items())
    if (step["peakCountReward"].num() > score) next = step["peakCountReward"].num() - score;
  const double now = at.club.now(), sinceBegin = secondsSince(at.club, state, "began"),
               sincePaid = std::min(season, secondsSince(at.club, state, "paid"));
  return {{"teamOrder", state["order"].clone()},
          {"team", {{"teamInfo", lineUps}, {"teamFlag", flags}, {"teamShow", state["shown"].clone()}}},
          {"rank", state["rank"]},
          {"peakDailyCount", score},
          {"prePeakDailyCount", 0},
          {"peakRewardPoint",
           pointsAnHour * std::max(1.0, std::floor(sincePaid / secondsPerHour)) + state["waiting"].num()},
          {"sendRewardTime", std::max(0.0, secondsPerHour - sincePaid)},
          {"nextScoreStageDistance", next},
          {"hideScore", false},
          {"maxChallengeTimes", PeakState::challengesPerDay},
          {"peakChallengeTimes", at.challengesLeft()},
          {"buyChallengeCountCost", challengePrice},
          {"cdRemainTime", at.secondsUntilRested()},
          {"serverTime", now},
          {"endTime", now + season - std::fmod(sinceBegin, season)},
          {"seasonTag", state["season"].num() + 1}};
}

// ---- Seasons ----

void payForRank(const PeakState& at) {
  const double rank = at.state["rank"].num();
  for (const Value& row : tables()["PeakRankReward"].items())
    if (row["low"].num() <= rank && (rank <= row["high"].num() || row["high"] == 0))
      sendMail(at.club, "The Season Is Over",
               "You finished this season of the Final Duel as No. " + Value(rank).text() + ".",
               row["contents"]);
}

// Those in which he hasn't played pay nothing.
void endSeasons(const PeakState& at) {
  const Value state = at.state;
  if (!state.has("began")) return;
  const double over = std::floor(secondsSince(at.club, state, "began") / season);
  if (over < 1) return;
  if (state["score"].num() > 0) payForRank(at);
  state.set("score", 0);
  state.add("season", over);
  state.add("began", over * season);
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
    throw Refused{"This reward isn't there."};
  const Value done = today(at.club);
  done.recordAt("peakTasks").set(id, 1);
  return {{"contents", at.club.give(task["contents"])}};
}

// ---- Ranks ----

Value standings(const PeakState& at) {
  const Value rows = Value::list();
  const int own = at.state["rank"].toint();
  int rank = 0;
  for (const Value& one : managers().items()) {
    if (++rank == own) ++rank;
    rows.push(Value::joined(one, {{"rank", rank}, {"peakCount", std::max(0, 2400 - 50 * rank)}}));
  }
  const Value me = Value::joined(managerRow(at.club), {{"rank", own}, {"peakCount", at.state["score"]}});
  rows.push(me);
  return {{"rankList", rows}, {"player", me.clone()}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const PeakState at{club, server};
  server.beforeEach([=] { endSeasons(at); });
  server.on("peak/checkOpen", [](const Value&) -> Value { return {{"open", 1}}; });
  server.on("peak/info", [=](const Value&) { return infoOf(at); });
  server.on("peak/saveTeam", [=](const Value& body) { return saveTeam(at, body); });
  server.on("peak/clearTeam", [=](const Value& body) -> Value {
    at.state["teams"].take(body["ptid"].text());
    return {{"lock", lineUpLock(club, {}, marksOf(body["ptid"]))}};
  });
  server.on("peak/swapTeam", [=](const Value& body) -> Value {
    const Value order = ofTeams(body["order"], 1, peak::teams);
    if (order["peak1"] == order["peak2"] || order["peak1"] == order["peak3"] ||
        order["peak2"] == order["peak3"])
      throw Refused{"Each team has a place of its own."};
    at.state.set("order", order);
    return Value::record();
  });
  server.on("peak/hideTeam", [=](const Value& body) -> Value {
    at.state.set("shown", ofTeams(body["status"], 0, 1));
    return Value::record();
  });
  server.on("peak/receivePeakPoint", [=](const Value&) -> Value {
    const Value info = infoOf(at);
    if (info["sendRewardTime"].num() > 0) throw Refused{"The next payout is yet to come."};
    club.give({{"pp", info["peakRewardPoint"]}});
    at.state.set("paid", club.now());
    at.state.set("waiting", 0);
    return {{"currPeakPoint", club.info["pp"]}};
  });
  server.on("peak/resetPlayCd", [=](const Value&) -> Value {
    const Value cost = club.pay("d", 10 * std::ceil(at.secondsUntilRested() / 120));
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
  server.on("peak/rank", [=](const Value&) { return standings(at); });
  server.on("peak/seasonRank", [=](const Value&) { return standings(at); });
  server.counter("peakDailyTask", [=]() -> Value {
    return std::ranges::count_if(tasksOf(at)["list"].elements(),
                                 [](const Value& task) { return task["status"] == RewardStatus::Earned; });
  });
});

}  // namespace
}  // namespace club
