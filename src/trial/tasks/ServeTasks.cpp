// Tasks for new players, career tasks and daily tasks
#include <algorithm>
#include <span>

#include "core/Format.h"
#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/charge/MonthCards.h"
#include "trial/grounds/Grounds.h"
#include "trial/story/Story.h"
#include "trial/tasks/ClubProgress.h"

namespace club {
namespace {

constexpr int dailyWorkTask = 730;
constexpr int firstDailyTask = 711, lastDailyTask = 720;  // the tasks that count towards `dailyWorkTask`

bool isMealtime(const ClubProgress& progress, int fromHour, int toHour) {
  const int hour = dateTimeOf(progress.club.now()).hour;
  return fromHour <= hour && hour < toHour;
}
double completedTaskCountToday(const ClubProgress& progress);
double stadiumLevel(const ClubProgress& progress) {
  return buildingInfoOf(progress.club)["list"]["Stadium"]["lvl"].num();
}

// ---- Progress: career tasks by `order1`, and other tasks by id ----

constexpr TaskMeasure mainTasks[] = {
    {2, ClubProgress::level},
    {3, [](const ClubProgress& progress) { return progress.club.player["leagueDiff"].num(); }},
    {4, [](const ClubProgress& progress) { return progress.highest("lvl"); }},
    {5, [](const ClubProgress& progress) { return progress.highest("upgrade"); }},
    {6, ClubProgress::power},
    {7, [](const ClubProgress& progress) { return progress.actionCount("card/skillLvlUp"); }},
    {8, stadiumLevel},
    {9,
     [](const ClubProgress& progress) {
       return progress.actionCount("letter/receive") +
              progress.club.modeState("achieved")["eventLetter"].num();
     }},
    {10, ClubProgress::collectedCardCount}};

constexpr TaskMeasure otherTasks[] = {
    {2301, ClubProgress::clearedStageCount},
    {2302, ClubProgress::clearedStageCount},
    {2303, [](const ClubProgress& progress) { return progress.actionCount("team/save"); }},
    {2304,
     [](const ClubProgress& progress) { return progress.club.modeState("achieved")["newFormation"].num(); }},
    {2305, ClubProgress::power},
    {2306, [](const ClubProgress& progress) { return loginDayCount(progress.club); }},
    {2307, [](const ClubProgress& progress) { return progress.club.info["friendsCount"].num(); }},
    {2308, [](const ClubProgress& progress) { return progress.actionCount("friends/donateSp"); }},
    {2309, [](const ClubProgress& progress) { return progress.actionCount("friends/match"); }},
    {2310, [](const ClubProgress& progress) { return progress.actionCount("transfer/sign"); }},
    {2311, [](const ClubProgress& progress) { return progress.actionCount("league/start"); }},
    {2312, [](const ClubProgress& progress) { return progress.actionCount("littleGame/play"); }},
    {2313, [](const ClubProgress& progress) { return progress.highest("lvl"); }},
    {2314, [](const ClubProgress& progress) { return progress.actionCount("honor/receive"); }},
    {2315, [](const ClubProgress& progress) { return progress.actionCount("card/advance"); }},
    {monthCardTaskId,
     [](const ClubProgress& progress) {
       return 1.0 * (monthCardGiftsLeft(progress.club, monthCardTaskId) > 0);
     }},
    {supremeMonthCardTaskId,
     [](const ClubProgress& progress) {
       return 1.0 * (monthCardGiftsLeft(progress.club, supremeMonthCardTaskId) > 0);
     }},
    {sweepTicketsTaskId, [](const ClubProgress&) { return 1.0; }},
    {703, [](const ClubProgress& progress) { return 1.0 * isMealtime(progress, 12, 14); }},
    {704, [](const ClubProgress& progress) { return 1.0 * isMealtime(progress, 18, 20); }},
    {711, [](const ClubProgress& progress) { return progress.actionCountToday("quest/accept"); }},
    {712, [](const ClubProgress& progress) { return progress.actionCountToday("quest/accept"); }},
    {713, [](const ClubProgress& progress) { return progress.actionCountToday("league/start"); }},
    {714, [](const ClubProgress& progress) { return progress.actionCountToday("ladder/start"); }},
    {715, [](const ClubProgress& progress) { return progress.actionCountToday("friends/donateSp"); }},
    {716, [](const ClubProgress& progress) { return progress.actionCountToday("littleGame/play"); }},
    {717, [](const ClubProgress& progress) { return progress.actionCountToday("transfer/refresh"); }},
    {718, [](const ClubProgress& progress) { return progress.actionCountToday("card/addExp"); }},
    {719,
     [](const ClubProgress& progress) {
       return progress.actionCountToday("store/one") + progress.actionCountToday("store/ten");
     }},
    {720, [](const ClubProgress& progress) { return progress.actionCountToday("guild/challengeStart"); }},
    {dailyWorkTask, completedTaskCountToday},
    {sharingTaskId,
     [](const ClubProgress& progress) { return progress.actionCountToday("reward/finishCondition"); }}};

double progressOf(const ClubProgress& progress, const Value& id, const Value& row) {
  const Value condition = row["condition"];
  if (row["type"] == RewardTaskType::Clearance) return hasCleared(progress.club, condition);
  if (row["type"] == RewardTaskType::StrengthenPlayer) {  // `condition` is a card and a level: "Welgarth1=6"
    const std::string text = condition.text(), cid = text.substr(0, text.find('='));
    double highest = 0;
    for (const Value& card : progress.club.player["cards"].items())
      if (card["cid"] == cid) highest = std::max(highest, card["lvl"].num());
    return highest;
  }
  const bool isMain = row["class"] == TASK_TYPE::MAIN;
  const std::span<const TaskMeasure> measures = isMain ? std::span<const TaskMeasure>(mainTasks) : otherTasks;
  const auto found =
      std::ranges::find(measures, isMain ? row["order1"].toint() : id.toint(), &TaskMeasure::id);
  return found == measures.end() ? 0 : progress.valueOf(found->measure);
}

double targetOf(const Value& row) {
  const std::string text = row["condition"].text();
  if (row["type"] == RewardTaskType::Clearance) return 1;
  return Value(text.substr(text.find('=') + 1)).num();
}

double completedTaskCountToday(const ClubProgress& progress) {
  double doneCount = 0;
  for (int id = firstDailyTask; id <= lastDailyTask; ++id)
    if (const Value row = tables()["SystemReward"][std::to_string(id)]; row.isRecord())
      doneCount += progressOf(progress, id, row) >= targetOf(row);
  return doneCount;
}

// ---- The tasks ----

Value receivedTasks(const ClubProgress& progress, const Value& row) {
  const Value state =
      row["class"] == TASK_TYPE::DAILY ? today(progress.club, "tasks") : progress.club.modeState("tasks");
  return state.ensureRecordAt("receivedTasks");
}

int stateOf(const ClubProgress& progress, const Value& id, const Value& row) {
  if (receivedTasks(progress, row).has(id.text())) return RewardStatus::Received;
  return RewardStatus::statusFor(progressOf(progress, id, row) >= targetOf(row));
}

bool isMonthCard(const Value& id) {
  return id.toint() == monthCardTaskId || id.toint() == supremeMonthCardTaskId;
}

constexpr const char* groups[] = {"", "New", "Main", "Daily"};  // indexed by a task's `class`

Value tasksOf(const ClubProgress& progress) {
  const Value tasks = Value::record();
  for (const auto& [id, row] : tables()["SystemReward"].entries()) {
    const char* const kind = groups[row["class"].toint()];
    const Value chain = tasks.ensureRecordAt(kind).ensureRecordAt(row["order1"].text());
    const Value task = {{"rewardID", id},
                        {"state", stateOf(progress, id, row)},
                        {"value", std::min(progressOf(progress, id, row), targetOf(row))}};
    if (isMonthCard(id)) task.set("remainDays", monthCardGiftsLeft(progress.club, id.toint()));
    chain.ensureListAt("list").push(task);
  }
  for (const auto& [kind, chains] : tasks.entries()) {
    const Value list = Value::list();
    for (const auto& [order, chain] : chains.entries()) list.push(chain);
    tasks.set(kind, list);
  }
  return tasks;
}

Value rewardFor(const ClubProgress& progress, const Value& id, const Value& row) {
  const Value contents = row["contents"].clone();
  if (id.toint() == sweepTicketsTaskId) contents["item"][0].set("num", privilege(progress.club, "sweepItem"));
  return contents;
}

Value receive(const ClubProgress& progress, const Value& id) {
  const Value row = tables()["SystemReward"][id.text()];
  if (!row.isRecord() || stateOf(progress, id, row) != RewardStatus::Earned)
    throw Refused{"Finish this task first."};
  receivedTasks(progress, row).set(id.text(), 1);
  if (isMonthCard(id)) deductMonthCardGift(progress.club, id.toint());
  return {{"gift", progress.club.give(rewardFor(progress, id, row))}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("reward/info",
            [=](const Value&) -> Value { return {{"list", tasksOf({club})}, {"autoReceiveSp", 0}}; });
  server.on("reward/receive", [=](const Value& body) { return receive({club}, body["rewardID"]); });
  server.on("reward/finishCondition", [](const Value& body) -> Value {
    return {{body["rewardID"].text(), {{"state", RewardStatus::Earned}}}};
  });
  server.counter("reward", [=]() -> Value {
    double waitingCount = 0;
    const ClubProgress progress{club};
    for (const auto& [id, row] : tables()["SystemReward"].entries())
      waitingCount += stateOf(progress, id, row) == RewardStatus::Earned;
    return waitingCount;
  });
});

}  // namespace
}  // namespace club
