// The carnival: tasks for a new manager's first days, and chests for completed tasks
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/carnival/Carnival.h"
#include "features/home/Home.h"
#include "features/tasks/TaskScreens.h"
#include "game/Screens.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "game/pay/Purchase.h"
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::carnival {
namespace {

// ---- Where each category of tasks is done ----

constexpr int letters = 10;
const tasks::TaskScreen places[] = {{1, StoryMap("", true)},
                                    {2, StoryMap("", true)},
                                    {3, Friends},
                                    {4, OwnedCards},
                                    {5, OwnedCards},
                                    {6, TransferMarket, "transfer"},
                                    {7, Training, "littleGame"},
                                    {8, Ladder, "ladder"},
                                    {9, EnterGuild, "guild"},
                                    {11, OwnedCards},
                                    {12, Grounds, "building"},
                                    {13, OwnedCards},
                                    {14, Shop("gacha")}};

// Opens the map first, so that the back button leads there.
Task<> openLetters() {
  const Target map = StoryMap("", true);
  co_await scenes().push(map.screen.path, map.args);
  go(Letters);
}

// ---- Views ----

struct TaskRow : View {
  Ui<Text> tip{this, "tip"}, progress{this, "progress"};
  Ui<RewardStrip> rewards{this, "rewards"};
  Ui<VmButton> btnOperate{this, "btnOperate"};
  Ui<Node> finishObj{btnOperate, "finishObj"}, unlockObj{btnOperate, "unlockObj"};
  Ui<Node> getRewardObj{this, "getRewardObj"}, lockObj{this, "lockObj"};
  Ui<Text> lockText{lockObj, "lockText"};

  void initView(const CarnivalTask& task) {
    const bool isLocked = task.state <= CarnivalTask::Tomorrow;
    tip->set(task.row()["desc"]);
    progress->set(task.progress());
    rewards->initView(task.record["contents"]);
    btnOperate->show(task.state == CarnivalTask::Finished || task.state == CarnivalTask::Open);
    finishObj->show(task.state == CarnivalTask::Finished);
    unlockObj->show(task.state == CarnivalTask::Open);
    getRewardObj->show(task.state == CarnivalTask::Received);
    lockObj->show(isLocked);
    lockText->set(trans(task.state == CarnivalTask::Tomorrow ? "carnival_unlockTomorrow"
                                                             : "carnival_unlockTheDayAfterTomorrow"));
  }
};

struct DayLabel : VmButton {
  Ui<Text> labelText{this, "labelText"};
  Ui<Node> selectObj{this, "selectObj"}, lockObj{this, "lockObj"}, redPoint{this, "redPoint"};
};

struct PageTab : VmButton {
  Ui<Text> normalText{this, "normalText"};
  Ui<Node> selectObj{this, "selectObj"}, redPoint{this, "redPoint"};
};

struct MilestoneCell : View {
  Ui<Text> progressNum{this, "progressNum"};
  // `btnDisable` previews the reward, and `btnEnable` collects it
  Ui<VmButton> btnDisable{this, "btnDisable"}, btnEnable{this, "btnEnable"};
  Ui<Node> getObj{this, "getObj"};

  void initView(const Milestone& one) {
    progressNum->set(one.record["condition"]);
    btnDisable->show(one.state == RewardStatus::NotEarned);
    btnEnable->show(one.state == RewardStatus::Earned);
    getObj->show(one.state == RewardStatus::Received);
  }
};

constexpr int daysInView = 4;
constexpr double laterDays = 170;

struct CarnivalView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> time{this, "time"}, progressNum{this, "progressNum"};
  Ui<Node> labelRect{this, "labelRect"};
  Parts<DayLabel> labels = addParts<DayLabel>(*labelRect, "", days);
  Ui<Node> pages{this, "pages"};
  Parts<PageTab> tabs = addParts<PageTab>(*pages, "", pagesPerDay);
  Ui<ListView<TaskRow, CarnivalTask>> tasks{this, "detailScroll",
                                            Cells{.view = {700, 400}, .cell = {700, 100}}};
  Ui<ListView<MilestoneCell, Milestone>> milestones{
      this, "progressScroll", Cells{.view = {700, 90}, .cell = {90, 90}, .horizontal = true}};

  void showDays(const Carnival& carnival, int chosen) {
    labelRect->position.y = carnival.today() > daysInView ? laterDays : 0;
    for (int day = 1; day <= days; ++day) {
      DayLabel& label = *labels[day - 1];
      label.labelText->set(trans("activity_day", day));
      label.selectObj->show(day == chosen);
      label.onPointEventHandle(day != chosen);
      label.lockObj->show(day > carnival.lastVisibleDay());
      label.redPoint->show(carnival.waiting(day) > 0);
    }
  }
  void showPages(const Carnival& carnival, int day, int chosen) {
    for (int page = 0; page < pagesPerDay; ++page) {
      PageTab& tab = *tabs[page];
      tab.normalText->set(
          tables().row("BeginnerCarnivalBase", (day - 1) * pagesPerDay + page + 1)["tagName"]);
      tab.selectObj->show(page == chosen);
      tab.redPoint->show(carnival.waiting(day, page) > 0);
    }
  }
};

// ---- Preview of a reward ----

constexpr Dialog<void(Value milestone, int number)> Preview{"ui/controllers/carnival/CarnivalPopBoardCtrl"};

struct PreviewView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> title{this, "title"}, rewardText{this, "rewardText"}, rewardTitle{this, "rewardTitle"};
  Ui<Node> content{this, "content"};
};

struct PreviewCtrl : CtrlOf<PreviewView> {
  PreviewCtrl() { dialogStatus.touchClose = false; }
  void refresh() override {
    const auto [milestone, number] = Preview.read(args);
    view->title->set(trans("carnival_rewardTitle", number));
    view->rewardTitle->set(trans("carnival_rewardSubtitle"));
    view->rewardText->set(trans("carnival_rewardDescription", milestone["condition"]));
    showRewards(*view->content, milestone["contents"], {.box = {.name = true}});
  }
};
SCREEN(Preview, PreviewCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Carnival/Prefabs/CarnivalRewardPopBoard.prefab");

// ---- The dialog ----

struct CarnivalCtrl : CtrlOf<CarnivalView> {
  Carnival carnival;
  int day = 0, page = 0;
  Value ends;

  CarnivalCtrl() { dialogStatus.touchClose = false; }
  Task<> aheadRequest() override { co_await load(req::beginnerCarnivalInfo()); }

  void init() override {
    for (int each = 1; each <= days; ++each)
      view->labels[each - 1]->onClickIf([this, each] { return each <= carnival.lastVisibleDay(); },
                                        [this, each] { showDay(each, 0); });
    for (int each = 0; each < pagesPerDay; ++each)
      view->tabs[each]->onClick([this, each] { showDay(day, each); });
    view->tasks->fill = [this](TaskRow& row, const CarnivalTask& task) {
      row.btnOperate->onClick([this, task] { clickTask(task); });
    };
    view->milestones->fill = [this](MilestoneCell& cell, const Milestone& one) {
      cell.btnDisable->onClick([one] {
        if (isStillOn()) go(Preview, one.record, one.number);
      });
      cell.btnEnable->onClick([this, one] {
        if (isStillOn()) run(claim(one));
      });
    };
  }
  void refresh() override { show(day > 0 ? day : carnival.today(), page); }
  void onEnterScene() override { whileShown.run(followTime()); }
  void onExitScene() override { announce(CarnivalRedPoint_RefreshHomeEvent); }
  void onNewDay() override { reloadData(); }

  Task<> load(Request question) {
    const Reply told = co_await std::move(question);
    if (!told.success) co_return;
    carnival = {told.val["list"]};
    ends = endTimeAfter(carnival.data["remainTime"].num());
  }
  void show(int chosenDay, int chosenPage) {
    view->progressNum->set(carnival.done());
    view->milestones->replace(carnival.milestones());
    showDay(chosenDay, chosenPage);
  }
  void showDay(int chosen, int chosenPage) {
    day = chosen;
    page = chosenPage;
    view->showDays(carnival, day);
    view->showPages(carnival, day, page);
    view->tasks->refresh(carnival.tasks(day, page));
  }
  Task<> followTime() {
    if (ends.isAbsent()) co_return;
    co_await countDown(ends, [this](double left) {
      view->time->set(trans("carnival_residualTime") + convertSecondToTime(left));
    });
    stored::IsBeginnerCarnivalOpen.set(false);
  }

  static bool isStillOn() {
    const bool isOn = stored::IsBeginnerCarnivalOpen.get().isTrue();
    if (!isOn) showToast("carnival_close");
    return isOn;
  }

  void clickTask(const CarnivalTask& task) {
    if (!isStillOn()) return;
    if (task.state == CarnivalTask::Finished)
      run(claim(task));
    else if (task.category() == letters)
      launch(openLetters());
    else if (const tasks::TaskScreen* place = tasks::findTaskScreen(places, task.category()))
      tasks::goToTask(*place);
  }

  // Marks the reward as received immediately, because the updated record may not arrive.
  Task<> claim(CarnivalTask task) {
    const Reply got = co_await buy(req::activityReceive(carnival.data["type"], task.record["subID"]));
    if (!got.success || !got.val.has("contents")) co_return;
    task.record.set("status", RewardStatus::Received);
    show(day, page);
    co_await load(req::beginnerCarnivalInfo().asQuestion());
    show(day, page);
  }
  Task<> claim(Milestone one) {
    const Reply got =
        co_await buy(req::beginnerCarnivalProgressInfo(carnival.data["type"], one.record["ID"]));
    if (!got.success || !got.val.has("contents")) co_return;
    one.record.set("status", RewardStatus::Received);
    view->milestones->replace(carnival.milestones());
  }
};
SCREEN(BeginnersCarnival, CarnivalCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Carnival/Prefabs/CarnivalBoard.prefab");

LABELS({"CarnivalBoard/pages", "topics"}, {"btnDisable", "contents"}, {"btnEnable", "open"},
       {"btnOperate", ""}, {"CarnivalBoard/progressNum", "tasks done"},
       {"progressScroll/progressNum", "# tasks"}, {"CarnivalBoard", "carnival"}, {"detailScroll", "tasks"},
       {"labelRect", "days"}, {"progressScroll", "chests"}, {"CarnivalRewardPopBoard", "reward"});

ROLES({"CarnivalBoard/btnOperate", mainActionRole});

ICON_LABELS({"btnOperate/finishObj", "collect"}, {"btnOperate/unlockObj", "go"},
            {"getRewardObj", "(collected)"}, {"selectObj", "(chosen)"},
            {"CarnivalBoard/lockObj", "(locked)"});

}  // namespace
}  // namespace club::carnival
