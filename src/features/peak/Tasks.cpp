// The daily tasks of the final duel: playing and winning matches
#include <algorithm>
#include <tuple>

#include "core/Tables.h"
#include "core/tableText.h"
#include "features/peak/Peak.h"
#include "game/items/RewardRow.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::peak {
namespace {

struct Kind {
  const char* tab;
  int type;  // 0 for the tab with all tasks
  const char* countField;
};
constexpr Kind kinds[] = {
    {"all", 0, ""}, {"challenge", 1, "challengeCountToday"}, {"win", 2, "winChallengeCountToday"}};

Value rowOf(const Value& task) { return tables()["PeakHonor"][task["ID"].text()]; }

// Rewards to collect come first, and collected rewards last.
int groupOf(const Value& task) {
  const int status = task["status"].toint();
  return status == RewardStatus::Earned ? 0 : status == RewardStatus::Received ? 2 : 1;
}

struct TaskRow : View {
  Ui<Text> title{this, "title"}, desc{this, "desc"}, progress{this, "progress"};
  Ui<Image> progressBar{this, "progressBar"};
  Ui<Node> rewards{this, "rewards"}, border{this, "border"}, takenMark{this, "taken"};
  Ui<VmButton> receiveBtn{this, "receiveBtn"};

  void initView(const Value& task, double count) {
    const double needed = task["condition"].num();
    const int status = task["status"].toint();
    title->set(rowOf(task)["title"]);
    desc->set(tableText(rowOf(task)["desc"], rowOf(task)["clearDesc"]));
    progress->set(Value(count).text() + "/" + Value(needed).text());
    progressBar->fill = needed > 0 ? std::min(1.0, count / needed) : 1;
    receiveBtn->show(status != RewardStatus::Received);
    receiveBtn->acceptTouches(status == RewardStatus::Earned);
    border->show(status == RewardStatus::Earned);
    takenMark->show(status == RewardStatus::Received);
    showRewards(*rewards, task["contents"]);
  }
};

struct TasksView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{kinds[0].tab, kinds[1].tab, kinds[2].tab}};
  Ui<ListView<TaskRow>> tasks{this, "tasks", ListLayout{.view = {860, 440}, .cell = {860, 110}}};
};

struct TasksCtrl : CtrlOf<TasksView> {
  Value tasksToday;
  const Kind* kind = &kinds[0];

  Task<> requestData() override { co_await load(); }
  void init() override {
    for (const Kind& each : kinds) view->tabs->bindMenuItem(each.tab, [this, &each] { show(each); });
    view->tasks->fill = [this](TaskRow& row, const Value& task) {
      const int type = task["type"].toint();
      const auto* taskKind = std::ranges::find(kinds, type, &Kind::type);
      row.initView(task,
                   type > 0 && taskKind != std::end(kinds) ? tasksToday[taskKind->countField].num() : 0);
      row.receiveBtn->onClick([this, task] { run(receive(task["ID"])); });
    };
  }
  void refresh() override { show(kinds[0]); }
  void onNewDay() override { whileShown.run(reload()); }

  Task<> load() {
    const Reply reply = co_await peakDailyTaskInfo();
    if (reply.success) tasksToday = reply.val;
  }
  void show(const Kind& newKind) {
    kind = &newKind;
    view->tabs->selectMenuItem(newKind.tab);
    std::vector<Value> tasks;
    for (const Value& task : tasksToday["list"].items())
      if (newKind.type == 0 || task["type"] == newKind.type) tasks.push_back(task);
    std::ranges::stable_sort(
        tasks, {}, [](const Value& task) { return std::tuple(groupOf(task), rowOf(task)["order"].num()); });
    view->tasks->refresh(tasks);
  }
  Task<> receive(Value id) {
    if ((co_await buy(peakReceiveDailyTaskReward(id))).success) co_await reload();
  }
  Task<> reload() {
    co_await load();
    show(*kind);
  }
};
SCREEN(Tasks, TasksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakEveryTask.prefab");

LABELS({"PeakEveryTask", "daily tasks"}, {"tabs/challenge", "matches"}, {"tabs/win", "wins"});

ICON_LABELS({"tabs/win", ""}, {"PeakEveryTask/taken", "(collected)"}, {"PeakEveryTask/border", ""});

}  // namespace
}  // namespace club::peak
