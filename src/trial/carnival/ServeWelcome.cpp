// Events for new players: the carnival with its tasks, and gifts on the first seven days
#include <algorithm>

#include "core/Tables.h"
#include "libs/LocalDay.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/carnival/Welcome.h"
#include "trial/ladder/Ladder.h"
#include "trial/tasks/ClubProgress.h"

namespace club {
namespace {

constexpr const char *carnivalKind = "BeginnerCarnival", *giftsKind = "SevenDayLogin";

// ---- The carnival ----

constexpr int ladderTasks = 8;

double rankOnLadder(const ClubProgress& progress) {
  return progress.actionCount("ladder/start") > 0
             ? ladderStandingOf(progress.club, progress.club.info["_id"])["rank"].num()
             : 0;
}

constexpr TaskMeasure carnivalMeasures[] = {
    {1, ClubProgress::clearedChapterCount},
    {2, ClubProgress::level},
    {3, [](const ClubProgress& progress) { return progress.actionCount("friends/donateSp"); }},
    {4, ClubProgress::power},
    {5, [](const ClubProgress& progress) { return progress.actionCount("card/upgrade"); }},
    {6, [](const ClubProgress& progress) { return progress.actionCount("transfer/refresh"); }},
    {7, [](const ClubProgress& progress) { return progress.actionCount("card/skillLvlUp"); }},
    {ladderTasks, rankOnLadder},
    {9, [](const ClubProgress& progress) { return progress.actionCount("guild/openRedEnvelope"); }},
    {10, [](const ClubProgress& progress) { return progress.actionCount("letter/receive"); }},
    {11, [](const ClubProgress& progress) { return progress.actionCount("card/ascend"); }},
    {12, [](const ClubProgress& progress) { return progress.actionCount("build/upgrade"); }},
    {13, [](const ClubProgress& progress) { return progress.actionCount("card/advance"); }},
    {14, ClubProgress::collectedCardCount}};

double carnivalProgress(const ClubProgress& progress, const Value& row) {
  const auto* found = std::ranges::find(carnivalMeasures, row["type"].toint(), &TaskMeasure::id);
  return found == std::end(carnivalMeasures) ? 0 : progress.valueOf(found->measure);
}

Value welcome(const ClubProgress& progress) {
  return progress.club.modeState("welcome", {{"milestones", Value::record()}});
}

int dayOf(const ClubProgress& progress) {
  return 1 + static_cast<int>(daysSince(progress.club, welcome(progress), "began"));
}

double carnivalSecondsLeft(const ClubProgress& progress) {
  constexpr int lastDay = 8;  // one day after the last tasks, to collect their rewards
  return std::max(
      0.0, startOfLocalDay(dayNumber(progress.club) + lastDay + 1 - dayOf(progress)) - progress.club.now());
}

Value carnivalTasks(const TrialClub& club) {
  const ClubProgress progress{club};
  const Value tasks = Value::list();
  for (const auto& [id, row] : tables()["BeginnerCarnival"].entries()) {
    // The condition is a number, or a chapter such as "Q3"
    const std::string condition = row["condition"].text();
    const double target = Value(condition.substr(condition.starts_with('Q'))).num(),
                 value = carnivalProgress(progress, row);
    const bool isRank = row["type"] == ladderTasks,
               isDone = isRank ? 0 < value && value <= target : value >= target;
    tasks.push({{"status", RewardStatus::statusFor(isDone)},
                {"value", {{"ID", id}, {"value", isRank ? value : std::min(value, target)}}},
                {"contents", {{"m", 20'000 * (1 + row["type"].num())}, {"d", 5}}}});
  }
  return addRewardStatus(club, carnivalKind, tasks);
}
REGISTER(RewardsOnOtherScreens, {carnivalKind, [](const TrialClub& club) {
                                   return carnivalSecondsLeft({club}) > 0 ? carnivalTasks(club)
                                                                          : Value::list();
                                 }});

Value carnival(const ClubProgress& progress) {
  const Value milestones = Value::list();
  for (const auto& [id, row] : tables()["BeginnerCarnivalTotalReward"].entries()) {
    const Value milestone = {{"ID", id}, {"condition", row["condition"]}, {"contents", row["contents"]}};
    if (welcome(progress)["milestones"].has(id)) milestone.set("status", RewardStatus::Received);
    milestones.push(milestone);
  }
  return {{"beginDate", std::min(dayOf(progress), 7)},
          {"remainTime", carnivalSecondsLeft(progress)},
          {"type", carnivalKind},
          {"list", carnivalTasks(progress.club)},
          {"option", milestones}};
}

struct TaskCounts {
  int doneCount = 0, waitingCount = 0;
};
TaskCounts taskCountsOf(const ClubProgress& progress) {
  TaskCounts counts;
  for (const Value& task : carnivalTasks(progress.club).items()) {
    const int category = tables()["BeginnerCarnival"][task["value"]["ID"].text()]["type"].toint();
    const int unlockDay = (category + 1) / 2;  // two categories unlock each day
    if (unlockDay > dayOf(progress)) continue;
    counts.doneCount += task["status"] != RewardStatus::NotEarned;
    counts.waitingCount += task["status"] == RewardStatus::Earned;
  }
  return counts;
}
bool hasReached(const ClubProgress& progress, const Value& id, const Value& milestone, int doneCount) {
  return doneCount >= milestone["condition"].num() && !welcome(progress)["milestones"].has(id.text());
}

int waitingRewardCount(const ClubProgress& progress) {
  if (carnivalSecondsLeft(progress) <= 0) return 0;
  auto [doneCount, waitingCount] = taskCountsOf(progress);
  for (const auto& [id, milestone] : tables()["BeginnerCarnivalTotalReward"].entries())
    waitingCount += hasReached(progress, id, milestone, doneCount);
  return waitingCount;
}

Value receiveMilestone(const ClubProgress& progress, const Value& id) {
  const Value row = tables()["BeginnerCarnivalTotalReward"][id.text()];
  if (carnivalSecondsLeft(progress) <= 0 || !row.isRecord() ||
      !hasReached(progress, id, row, taskCountsOf(progress).doneCount))
    throw Refused{"You can't collect this reward now."};
  welcome(progress)["milestones"].set(id.text(), 1);
  return {{"contents", progress.club.give(row["contents"])}};
}

void mailRewardsIfEnded(const ClubProgress& progress) {
  if (carnivalSecondsLeft(progress) > 0 || welcome(progress)["isPaid"].isTruthy()) return;
  welcome(progress).set("isPaid", true);
  const Value rewards = carnivalTasks(progress.club);
  const int doneCount = taskCountsOf(progress).doneCount;
  for (const auto& [id, milestone] : tables()["BeginnerCarnivalTotalReward"].entries())
    if (hasReached(progress, id, milestone, doneCount))
      rewards.push({{"status", RewardStatus::Earned}, {"contents", milestone["contents"]}});
  mailUncollectedRewards(progress.club, "Beginners' Carnival", rewards);
}

// ---- Gifts ----

Value giftOf(int day) {
  if (day == 7) return {{"card", makeItemList("Ardoisier4")}};
  return day % 2 == 1 ? Value{{"m", 50'000 * day}} : Value{{"d", 20 * day}};
}

Value giftDays(const TrialClub& club) {
  const int today = dayOf({club});
  const Value days = Value::list();
  for (int day = 1; day <= 7; ++day)
    days.push({{"condition", day},
               {"conditionDesc", "Day " + std::to_string(day)},
               {"desc", "Come back every day: the best gift waits on the seventh."},
               {"contents", giftOf(day)},
               {"status", RewardStatus::statusFor(day <= today)}});
  return addRewardStatus(club, giftsKind, days);
}
REGISTER(RewardsOnOtherScreens, {giftsKind, giftDays});

Value gifts(const ClubProgress& progress) {
  return {{"type", giftsKind},
          {"name", "Seven Days of Gifts"},
          {"value", dayOf(progress)},
          {"list", giftDays(progress.club)}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] { mailRewardsIfEnded({club}); });
  server.on("activity/activityBeginnerCarnival",
            [=](const Value&) -> Value { return {{"list", carnival({club})}}; });
  server.on("activity/activityBeginnerCarnivalTotal",
            [=](const Value& body) { return receiveMilestone({club}, body["id"]); });
  server.on("activity/sevenDayLogin", [=](const Value&) -> Value { return {{"list", gifts({club})}}; });
  server.counter("BeginnerCarnivalSelf", [=] { return waitingRewardCount({club}); });
});

}  // namespace

Value welcomeEventFlags(const TrialClub& club) {
  const Value days = giftDays(club);
  const bool hasGifts = std::ranges::any_of(
      days.elements(), [](const Value& gift) { return gift["status"] != RewardStatus::Received; });
  return {{"bcShow", carnivalSecondsLeft({club}) > 0}, {"sevenDayShow", hasGifts}};
}

}  // namespace club
