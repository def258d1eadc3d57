// The list of tasks. The player can collect rewards, or open the screen where a task can be done.
#include <algorithm>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/story/Story.h"
#include "features/tasks/TaskLinks.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/guide/GuideModel.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/pay/Purchase.h"
#include "game/pay/RealMoney.h"
#include "game/reports/CustomEvent.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/GradientTextButton.h"
#include "tessel/control/ListView.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::tasks {
namespace {

constexpr Endpoint rewardInfo{"reward/info"};
constexpr Endpoint rewardReceive{"reward/receive", "rewardID"};

constexpr int trainingTaskId = 2315, trainingPage = 2;

struct Tab {
  const char *button, *group;
};
constexpr Tab taskTabs[] = {{"new", "New"}, {"daily", "Daily"}, {"main", "Main"}};
constexpr const Tab &newPlayerTasks = taskTabs[0], &dailyTasks = taskTabs[1];

const TaskLink rookieLinks[] = {{2301, StoryMap("", true)},
                                {2302, StoryMap("", true)},
                                {2303, LineUp},
                                {2304, LineUp},
                                {2305, LineUp},
                                {2307, Friends},
                                {2308, Friends},
                                {2309, Friends},
                                {2310, TransferMarket, "transfer"},
                                {2311, EnterLeague, "league"},
                                {2312, Training, "littleGame"},
                                {2313, OwnedCards},
                                {2314, HonourPalace}};

// ---- A task ----

struct Assignment {
  Value record;
  Value row = tables()["SystemReward"][record["rewardID"].text()];

  int id() const { return record["rewardID"].toint(); }
  int state() const { return record["state"].toint(); }  // a `RewardStatus`
  int kind() const { return row["type"].toint(); }
  bool isMonthCard() const { return record.has("remainDays"); }
  Value target() const { return record.has("condition") ? record["condition"] : row["condition"]; }
  bool canBeDone() const {
    return id() != sharingTaskId || state() == RewardStatus::Earned ||
           stored::IsSharingEnabled.get().isTruthy();
  }
  bool hasScreen() const { return kind() != RewardTaskType::Other; }

  Value contents() const {
    if (id() != sweepTicketsTaskId) return row["contents"];
    const Value items = row["contents"]["item"].clone();
    for (const Value& item : items.items())
      item.set("num", tables()["VIP"][PlayerInfoModel().getVipLevel()]["sweepItem"]);
    return {{"item", items}};
  }
};

std::vector<Assignment> openTasksIn(const Value& group) {
  std::vector<Assignment> tasks;
  for (const Value& record : group["list"].items())
    if (const Assignment task{record};
        task.state() != RewardStatus::Received && task.row.isRecord() && task.canBeDone())
      tasks.push_back(task);
  // Groups with `arrangement` 1 show one task at a time.
  if (tasks.empty() || tasks.front().row["arrangement"] != 1) return tasks;
  return {*std::ranges::min_element(
      tasks, {}, [](const Assignment& task) { return std::tuple(-task.state(), task.row["order2"].num()); })};
}

std::vector<Assignment> tasksOf(const Value& groups) {
  std::vector<Assignment> all;
  for (const Value& group : groups.items())
    for (const Assignment& task : openTasksIn(group)) all.push_back(task);
  std::ranges::stable_sort(all, {}, [](const Assignment& task) {
    return std::tuple(-task.state(), task.row["order1"].num(), task.row["order2"].num());
  });
  return all;
}

REPORTS({rewardReceive.path, [](const Reply& reply) {
           const Value gift = reply.val["gift"];
           reportGains(gift, "2", "4");
           if (gift["m"].num() > 0) natevt().trig(native::PelloryBISendCounterRes, "inflow", 5, gift["m"]);
         }});

// ---- Screens for tasks ----

void train(const CardModel& card, int page = 0) {
  go(CardDetail, Value::list({card.getPcid()}), 0, Value(), page);
}

void openStage(const Value& stage) {
  if (story::Stage{stage.text()}.isOpen())
    go(StoryMap, stage.text());
  else
    showToast("quest_stageNotOpened");
}

void openCard(const Value& cardAndLevel) {  // "Welgarth1=6"
  const PlayerCardsMapModel cards;
  const std::string cid = split(cardAndLevel.text(), "=")[0];
  if (cards.ownsCard(cid))
    train(CardModel::owned(cards.getPcidByCid(cid)));
  else
    showToast("not_need_player");
}

void openTraining() {
  for (const Value& pcid : PlayerCardsMapModel().getCardList())
    if (const CardModel card = CardModel::owned(pcid); card.isTrainOpen()) return train(card, trainingPage);
  showToast("train_task_tip");
}

void openRookieScreen(int id) {
  if (id == trainingTaskId)
    openTraining();
  else if (const TaskLink* screen = findTaskLink(rookieLinks, id))
    goToTask(*screen);
  else
    showToast("not_jump");
}

void openScreenFor(const Assignment& task) {
  if (task.isMonthCard() && task.id() == monthCardTaskId) return go(Recharge);
  if (task.isMonthCard()) return go(Shop, "giftBox");
  switch (task.kind()) {
    case RewardTaskType::Clearance: return openStage(task.row["condition"]);
    case RewardTaskType::StrengthenPlayer: return openCard(task.row["condition"]);
    case RewardTaskType::LevelUpPlayer: return go(OwnedCards);
    case RewardTaskType::Rookie: return openRookieScreen(task.id());
    default: return;
  }
}

// ---- The dialog ----

struct TaskRow : View {
  Ui<Text> rewardTitle{this, "rewardTitle"}, rewardDesc{this, "rewardDesc"};
  Ui<Node> progressGroup{this, "progressGroup"};
  Ui<Image> progressBar{progressGroup, "progressBar"};
  Ui<Text> progressText{progressGroup, "progressText"};
  Ui<Node> itemArea{this, "itemArea"}, border{this, "border"};
  Ui<VmButton> btnReceive{this, "btnReceive"};
  Ui<ClarifiedText> buttonText{btnReceive, "buttonText"};

  void initView(const Assignment& task) {
    const double days = task.record["remainDays"].num();
    const bool isFinished = task.state() == RewardStatus::Earned,
               isLink = task.isMonthCard() ? days <= 0 : !isFinished && task.hasScreen(),
               isActive = task.isMonthCard() || isFinished || isLink;
    rewardTitle->set(task.row["title"]);
    rewardDesc->set(task.row["desc"].text() + (days > 0 ? trans("remain_time", days) : ""));
    const std::string action = trans(isLink ? "go_task" : "collectReward");
    buttonText->set(action, isActive ? action : "");
    btnReceive->acceptTouches(isActive);
    ButtonColorConfig::setGradientColor(*buttonText, isActive);
    border->show(isFinished);
    showProgress(task);
    showRewards(*itemArea, task.contents(), {.box = {.opensDetails = false}});
  }

 private:
  void showProgress(const Assignment& task) {
    const double done = task.record["value"].num(), target = task.target().num();
    progressGroup->show(task.row["progress"] == 1);
    progressBar->fill = target > 0 ? std::min(1.0, done / target) : 1;
    progressText->set(Value(done).text() + "/" + Value(target).text());
  }
};

struct TasksView : DialogView {
  Ui<BackButton> closeBtn{this, "close"};
  Ui<ButtonGroup> tabs{this, "taskButtonGroup",
                       ButtonGroup::Names{taskTabs[0].button, taskTabs[1].button, taskTabs[2].button}};
  Parts<Node> tips;
  Ui<ListView<TaskRow, Assignment>> tasks{this, "scrollView",
                                          ListLayout{.view = {860, 440}, .cell = {860, 120}}};

  TasksView() {
    for (const Tab& tab : taskTabs) tips.push_back(addPart<Node>(*tabs->button(tab.button), "tip"));
  }
};

struct TasksCtrl : CtrlOf<TasksView> {
  Value record;
  Value newEnergy;  // a gift in the last reply, which the player doesn't have yet
  const Tab* shownTab = nullptr;

  Task<> requestData() override { co_await load(); }
  void init() override {
    for (const Tab& tab : taskTabs) {
      view->tabs->bindMenuItem(tab.button, [this, &tab] { showTab(tab); });
      if (savedState == tab.button) shownTab = &tab;
    }
    view->tasks->fill = [this](TaskRow& row, const Assignment& task) {
      row.btnReceive->onClick([this, task] {
        if (task.state() == RewardStatus::Earned)
          run(receive(task));
        else
          openScreenFor(task);
      });
    };
  }
  void refresh() override {
    show();
    const Value energy = std::exchange(newEnergy, Value());
    if (energy.num() > 0) showReward({{"sp", energy}});
  }
  void onEnterScene() override {
    whileShown.on(Charge_Success, [this] { run(reload()); });
    // The number of daily rush tickets depends on the VIP level, which a purchase changes last.
    whileShown.on(VIPLevelUpEnd, [this] { view->tasks->refillAll(); });
  }
  void onNewDay() override { reloadData(); }
  Value stateToSave() override { return shownTab->button; }

  Task<> load() {
    const Reply reply = co_await rewardInfo();
    if (!reply.success) co_return;
    record = reply.val["list"];
    newEnergy = reply.val["autoReceiveSp"];
  }
  Task<> reload() {
    co_await load();
    refresh();
  }

  void show() {
    for (size_t index = 0; index < std::size(taskTabs); ++index)
      view->tips[index]->show(canReceive(taskTabs[index]));
    view->tabs->button(newPlayerTasks.button)->show(isAvailable(newPlayerTasks));
    view->tasks->canScroll = !isGuideInProgress("main");
    if (!shownTab || !isAvailable(*shownTab)) shownTab = &firstChoice();
    view->tabs->selectMenuItem(shownTab->button);
    showTab(*shownTab);
  }
  void showTab(const Tab& tab) {
    shownTab = &tab;
    view->tasks->refresh(tasksOf(record[tab.group]));
  }

  bool hasTask(const Tab& tab, bool (*isCounted)(int state)) const {
    for (const Value& group : record[tab.group].items())
      for (const Value& task : group["list"].items())
        if (!task["state"].isAbsent() && isCounted(task["state"].toint())) return true;
    return false;
  }
  // The tab for new players disappears after its last task.
  bool isAvailable(const Tab& tab) const {
    return &tab != &newPlayerTasks || hasTask(tab, [](int state) { return state != RewardStatus::Received; });
  }
  bool canReceive(const Tab& tab) const {
    return hasTask(tab, [](int state) { return state == RewardStatus::Earned; });
  }
  const Tab& firstChoice() const {
    for (const Tab& tab : taskTabs)
      if (canReceive(tab)) return tab;
    return isAvailable(newPlayerTasks) ? newPlayerTasks : dailyTasks;
  }

  Task<> receive(Assignment task) {
    const Reply reply = co_await buy(rewardReceive(task.record["rewardID"]));
    if (!reply.success || reply.val.size() == 0) co_return;
    task.record.set("state", RewardStatus::Received);
    show();
  }
};
SCREEN(TaskRewards, TasksCtrl, "Assets/MorvaneRes/Game/UI/Scene/Rewards/Rewards.prefab");

LABELS({"taskButtonGroup", ""}, {"Rewards/progressText", "progress"}, {"Rewards/progressBar", hiddenLabel},
       {"RewardListCtrl", "tasks"}, {"taskButtonGroup/main", "main"}, {"Rewards/btnReceive", ""});

ROLES({"Rewards/btnReceive", mainActionRole});

ICON_LABELS({"taskButtonGroup/tip", "(!)"}, {"Rewards/border", ""});

}  // namespace
}  // namespace club::tasks
