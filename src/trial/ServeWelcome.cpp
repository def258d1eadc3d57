// Events for new players: a carnival of tasks, chests for completed tasks, and a gift on each of the first
// seven days
#include <algorithm>

#include "core/AccountConstants.h"
#include "core/Tables.h"
#include "libs/LocalDay.h"
#include "trial/Activities.h"
#include "trial/ClubProgress.h"
#include "trial/Ladder.h"
#include "trial/Serve.h"
#include "trial/Welcome.h"

namespace club {
namespace {

constexpr const char *carnivalKind = "BeginnerCarnival", *giftsKind = "SevenDayLogin";

// ---- The carnival ----

constexpr int ladderTasks = 8;

double rankOnLadder(const ClubProgress& progress) {
  return progress.requestCount("ladder/start") > 0
             ? ladderRankingOf(progress.club, progress.club.info["_id"])["rank"].num()
             : 0;
}

constexpr ProgressMeasure carnivalDeeds[] = {
    {1, ClubProgress::clearedChapterCount},
    {2, ClubProgress::level},
    {3, [](const ClubProgress& progress) { return progress.requestCount("friends/donateSp"); }},
    {4, ClubProgress::power},
    {5, [](const ClubProgress& progress) { return progress.requestCount("card/upgrade"); }},
    {6, [](const ClubProgress& progress) { return progress.requestCount("transfer/refresh"); }},
    {7, [](const ClubProgress& progress) { return progress.requestCount("card/skillLvlUp"); }},
    {ladderTasks, rankOnLadder},
    {9, [](const ClubProgress& progress) { return progress.requestCount("guild/openRedEnvelope"); }},
    {10, [](const ClubProgress& progress) { return progress.requestCount("letter/receive"); }},
    {11, [](const ClubProgress& progress) { return progress.requestCount("card/ascend"); }},
    {12, [](const ClubProgress& progress) { return progress.requestCount("build/upgrade"); }},
    {13, [](const ClubProgress& progress) { return progress.requestCount("card/advance"); }},
    {14, ClubProgress::collectedCardCount}};

double carnivalProgress(const ClubProgress& progress, const Value& row) {
  const auto* found = std::ranges::find(carnivalDeeds, row["type"].toint(), &ProgressMeasure::id);
  return found == std::end(carnivalDeeds) ? 0 : progress.progress(found->progress);
}

Value welcome(const ClubProgress& progress) {
  return progress.club.modeState("welcome", {{"milestones", Value::record()}});
}

int dayOf(const ClubProgress& progress) {
  return 1 + static_cast<int>(daysSince(progress.club, welcome(progress), "began"));
}

double carnivalLeft(const ClubProgress& progress) {
  constexpr int lastDay = 8;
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
                                   return carnivalLeft({club}) > 0 ? carnivalTasks(club) : Value::list();
                                 }});

Value carnival(const ClubProgress& progress) {
  const Value milestones = Value::list();
  for (const auto& [id, row] : tables()["BeginnerCarnivalTotalReward"].entries()) {
    const Value milestone = {{"ID", id}, {"condition", row["condition"]}, {"contents", row["contents"]}};
    if (welcome(progress)["milestones"].has(id)) milestone.set("status", RewardStatus::Received);
    milestones.push(milestone);
  }
  return {{"beginDate", std::min(dayOf(progress), 7)},
          {"remainTime", carnivalLeft(progress)},
          {"type", carnivalKind},
          {"list", carnivalTasks(progress.club)},
          {"option", milestones}};
}

struct Deeds {
  int done = 0, waiting = 0;
};
Deeds deedsOf(const ClubProgress& progress) {
  Deeds deeds;
  for (const Value& task : carnivalTasks(progress.club).items()) {
    const int category = tables()["BeginnerCarnival"][task["value"]["ID"].text()]["type"].toint();
    if ((category + 1) / 2 > dayOf(progress)) continue;
    deeds.done += task["status"] != RewardStatus::NotEarned;
    deeds.waiting += task["status"] == RewardStatus::Earned;
  }
  return deeds;
}
bool hasReached(const ClubProgress& progress, const Value& id, const Value& milestone, int doneCount) {
  return doneCount >= milestone["condition"].num() && !welcome(progress)["milestones"].has(id.text());
}

int waitingAtCarnival(const ClubProgress& progress) {
  if (carnivalLeft(progress) <= 0) return 0;
  auto [done, waiting] = deedsOf(progress);
  for (const auto& [id, milestone] : tables()["BeginnerCarnivalTotalReward"].entries())
    waiting += hasReached(progress, id, milestone, done);
  return waiting;
}

Value receiveMilestone(const ClubProgress& progress, const Value& id) {
  const Value row = tables()["BeginnerCarnivalTotalReward"][id.text()];
  if (carnivalLeft(progress) <= 0 || !row.isRecord() ||
      !hasReached(progress, id, row, deedsOf(progress).done))
    throw Refused{"You can't collect this reward now."};
  welcome(progress)["milestones"].set(id.text(), 1);
  return {{"contents", progress.club.give(row["contents"])}};
}

// ---- Gifts ----

Value giftOf(int day) {
  if (day == 7) return {{"card", goods("Ardoisier4")}};
  return day % 2 == 1 ? Value{{"m", 50'000 * day}} : Value{{"d", 20 * day}};
}

Value giftDays(const TrialClub& club) {
  const int today = dayOf({club});
  const Value days = Value::list();
  for (int each = 1; each <= 7; ++each)
    days.push({{"condition", each},
               {"conditionDesc", "Day " + std::to_string(each)},
               {"desc", "Come back every day: the best gift waits on the seventh."},
               {"contents", giftOf(each)},
               {"status", RewardStatus::statusFor(each <= today)}});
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
  server.on("activity/activityBeginnerCarnival",
            [=](const Value&) -> Value { return {{"list", carnival({club})}}; });
  server.on("activity/activityBeginnerCarnivalTotal",
            [=](const Value& body) { return receiveMilestone({club}, body["id"]); });
  server.on("activity/sevenDayLogin", [=](const Value&) -> Value { return {{"list", gifts({club})}}; });
  server.counter("BeginnerCarnivalSelf", [=] { return waitingAtCarnival({club}); });
});

}  // namespace

Value welcomeEventFlags(const TrialClub& club) {
  const Value days = giftDays(club);
  const bool hasGifts = std::ranges::any_of(
      days.elements(), [](const Value& gift) { return gift["status"] != RewardStatus::Received; });
  return {{"bcShow", carnivalLeft({club}) > 0}, {"sevenDayShow", hasGifts}};
}

}  // namespace club
