#include "features/carnival/Carnival.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/activities/Activity.h"

namespace club::carnival {
namespace {

constexpr int previewDayCount = 2;  // number of future days that the player can view
constexpr int chapterCategory = 1;  // chapters have no progress to count

}  // namespace

Value CarnivalTask::row() const { return tables()["BeginnerCarnival"][record["value"]["ID"].text()]; }

std::string CarnivalTask::progress() const {
  if (category() == chapterCategory)
    return state == Finished || state == Received ? trans("finished_cumulative_login") : trans("unfinished");
  return Value(record["value"]["value"].num()).text() + "/" + row()["condition"].text();
}

int Carnival::today() const { return std::clamp(data["beginDate"].toint(), 1, days); }
int Carnival::lastVisibleDay() const { return std::min(today() + previewDayCount, days); }

std::vector<CarnivalTask> Carnival::tasks() const {
  std::vector<CarnivalTask> all;
  for (const Value& record : valuesInKeyOrder(data["list"])) {
    CarnivalTask task{record};
    if (!task.row().isRecord()) continue;  // a newer server may send tasks that this client doesn't know
    task.state = task.day() > today() + 1 ? CarnivalTask::Later
                 : task.day() > today()   ? CarnivalTask::Tomorrow
                                          : static_cast<CarnivalTask::State>(record["status"].toint());
    all.push_back(task);
  }
  return all;
}

std::vector<CarnivalTask> Carnival::tasks(int day, int page) const {
  std::vector<CarnivalTask> pageTasks = tasks();
  std::erase_if(pageTasks,
                [=](const CarnivalTask& task) { return task.day() != day || task.page() != page; });
  // Finished tasks come first, then open tasks, collected rewards and tasks of later days.
  std::ranges::stable_sort(pageTasks, {}, [](const CarnivalTask& task) {
    return std::tuple(std::abs(task.state), static_cast<int>(task.state), task.id());
  });
  return pageTasks;
}

int Carnival::finishedTaskCount() const {
  return static_cast<int>(std::ranges::count_if(
      tasks(), [](const CarnivalTask& task) { return task.state >= CarnivalTask::Finished; }));
}

int Carnival::uncollectedRewardCount(int day, int page) const {
  return static_cast<int>(std::ranges::count_if(tasks(), [=](const CarnivalTask& task) {
    return task.state == CarnivalTask::Finished && task.day() == day && (page < 0 || task.page() == page);
  }));
}

std::vector<Milestone> Carnival::milestones() const {
  std::vector<Milestone> all;
  const int finished = finishedTaskCount();
  for (const Value& record : valuesInKeyOrder(data["option"])) {
    const int state = record.has("status")                    ? record["status"].toint()
                      : finished >= record["condition"].num() ? RewardStatus::Earned
                                                              : RewardStatus::NotEarned;
    all.push_back({record, static_cast<int>(all.size()) + 1, state});
  }
  std::ranges::stable_sort(all, {},
                           [](const Milestone& milestone) { return milestone.record["condition"].num(); });
  return all;
}

}  // namespace club::carnival
