// The carnival: tasks for a new manager's first days, and chests for completed tasks
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/carnival/Carnival.h"
#include "features/home/Home.h"
#include "features/tasks/TaskLinks.h"
#include "game/Screens.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "game/pay/Purchase.h"
#include "game/requests/Shared.h"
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

constexpr int lettersCategory = 10;
const tasks::TaskLink taskLinks[] = {{1, StoryMap("", true)},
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
  const ScreenCall map = StoryMap("", true);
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
    const bool isLocked = task.state == CarnivalTask::Tomorrow || task.state == CarnivalTask::Later;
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
  // `btnDisable` previews the reward, and `btnEnable` collects it.
  Ui<VmButton> btnDisable{this, "btnDisable"}, btnEnable{this, "btnEnable"};
  Ui<Node> getObj{this, "getObj"};

  void initView(const Milestone& milestone) {
    progressNum->set(milestone.record["condition"]);
    btnDisable->show(milestone.state == RewardStatus::NotEarned);
    btnEnable->show(milestone.state == RewardStatus::Earned);
    getObj->show(milestone.state == RewardStatus::Received);
  }
};

constexpr int visibleDayCount = 4;
constexpr double laterDaysY = 170;  // moves the list of days up, so that the last days are visible

struct CarnivalView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> time{this, "time"}, progressNum{this, "progressNum"};
  Ui<Node> labelRect{this, "labelRect"};
  Parts<DayLabel> labels = addParts<DayLabel>(*labelRect, "", days);
  Ui<Node> pages{this, "pages"};
  Parts<PageTab> tabs = addParts<PageTab>(*pages, "", pagesPerDay);
  Ui<ListView<TaskRow, CarnivalTask>> tasks{this, "detailScroll",
                                            ListLayout{.view = {700, 400}, .cell = {700, 100}}};
  Ui<ListView<MilestoneCell, Milestone>> milestones{
      this, "progressScroll", ListLayout{.view = {700, 90}, .cell = {90, 90}, .isHorizontal = true}};

  void showDays(const Carnival& carnival, int selectedDay) {
    labelRect->position.y = carnival.today() > visibleDayCount ? laterDaysY : 0;
    for (int day = 1; day <= days; ++day) {
      DayLabel& label = *labels[day - 1];
      label.labelText->set(trans("activity_day", day));
      label.selectObj->show(day == selectedDay);
      label.acceptTouches(day != selectedDay);
      label.lockObj->show(day > carnival.lastVisibleDay());
      label.redPoint->show(carnival.uncollectedRewardCount(day) > 0);
    }
  }
  void showPages(const Carnival& carnival, int day, int selectedPage) {
    for (int page = 0; page < pagesPerDay; ++page) {
      PageTab& tab = *tabs[page];
      tab.normalText->set(
          tables().row("BeginnerCarnivalBase", (day - 1) * pagesPerDay + page + 1)["tagName"]);
      tab.selectObj->show(page == selectedPage);
      tab.redPoint->show(carnival.uncollectedRewardCount(day, page) > 0);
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
  PreviewCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void refresh() override {
    const auto [milestone, number] = Preview.read(args);
    view->title->set(trans("carnival_rewardTitle", number));
    view->rewardTitle->set(trans("carnival_rewardSubtitle"));
    view->rewardText->set(trans("carnival_rewardDescription", milestone["condition"]));
    showRewards(*view->content, milestone["contents"], {.box = {.showsName = true}});
  }
};
SCREEN(Preview, PreviewCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Carnival/Prefabs/CarnivalRewardPopBoard.prefab");

// ---- The dialog ----

struct CarnivalCtrl : CtrlOf<CarnivalView> {
  Carnival carnival;
  int day = 0, page = 0;
  Value endsAt;

  CarnivalCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { co_await load(beginnerCarnivalInfo()); }

  void init() override {
    for (int i = 1; i <= days; ++i)
      view->labels[i - 1]->onClickIf([this, i] { return i <= carnival.lastVisibleDay(); },
                                     [this, i] { showDay(i, 0); });
    for (int i = 0; i < pagesPerDay; ++i) view->tabs[i]->onClick([this, i] { showDay(day, i); });
    view->tasks->fill = [this](TaskRow& row, const CarnivalTask& task) {
      row.btnOperate->onClick([this, task] { clickTask(task); });
    };
    view->milestones->fill = [this](MilestoneCell& cell, const Milestone& milestone) {
      cell.btnDisable->onClick([milestone] {
        if (requireOpen()) go(Preview, milestone.record, milestone.number);
      });
      cell.btnEnable->onClick([this, milestone] {
        if (requireOpen()) run(claim(milestone));
      });
    };
  }
  void refresh() override { show(day > 0 ? day : carnival.today(), page); }
  void onEnterScene() override { whileShown.run(followTime()); }
  void onExitScene() override { sendSafely(CarnivalRedPoint_RefreshHomeEvent); }
  void onNewDay() override { reloadData(); }

  Task<> load(Request request) {
    const Reply reply = co_await std::move(request);
    if (!reply.success) co_return;
    carnival = {reply.val["list"]};
    endsAt = endTimeAfter(carnival.data["remainTime"].num());
  }
  void show(int chosenDay, int chosenPage) {
    view->progressNum->set(carnival.finishedTaskCount());
    view->milestones->replace(carnival.milestones());
    showDay(chosenDay, chosenPage);
  }
  void showDay(int newDay, int newPage) {
    day = newDay;
    page = newPage;
    view->showDays(carnival, day);
    view->showPages(carnival, day, page);
    view->tasks->refresh(carnival.tasks(day, page));
  }
  Task<> followTime() {
    if (endsAt.isAbsent()) co_return;
    co_await countDown(endsAt, [this](double secondsLeft) {
      view->time->set(trans("carnival_residualTime") + formatTimeWithDays(secondsLeft));
    });
    stored::IsBeginnerCarnivalOpen.set(false);
  }

  static bool requireOpen() {
    const bool isOpen = stored::IsBeginnerCarnivalOpen.get().isTruthy();
    if (!isOpen) showToast("carnival_close");
    return isOpen;
  }

  void clickTask(const CarnivalTask& task) {
    if (!requireOpen()) return;
    if (task.state == CarnivalTask::Finished)
      run(claim(task));
    else if (task.category() == lettersCategory)
      launch(openLetters());
    else if (const tasks::TaskLink* screen = tasks::findTaskLink(taskLinks, task.category()))
      tasks::goToTask(*screen);
  }

  Task<> claim(CarnivalTask task) {
    const Reply reply = co_await buy(req::activityReceive(carnival.data["type"], task.record["subID"]));
    if (!reply.success || !reply.val.has("contents")) co_return;
    task.record.set("status", RewardStatus::Received);  // until `load` replaces the record
    show(day, page);
    co_await load(beginnerCarnivalInfo().asQuery());
    show(day, page);
  }
  Task<> claim(Milestone milestone) {
    const Reply reply =
        co_await buy(beginnerCarnivalProgressInfo(carnival.data["type"], milestone.record["ID"]));
    if (!reply.success || !reply.val.has("contents")) co_return;
    milestone.record.set("status", RewardStatus::Received);
    view->milestones->replace(carnival.milestones());
  }
};
SCREEN(BeginnersCarnival, CarnivalCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Carnival/Prefabs/CarnivalBoard.prefab");

LABELS({"CarnivalBoard/pages", "topics"}, {"btnDisable", "contents"}, {"btnEnable", "open"},
       {"btnOperate", ""}, {"CarnivalBoard/progressNum", "tasks done"},
       {"progressScroll/progressNum", "# tasks"}, {"CarnivalBoard", "carnival"}, {"detailScroll", "tasks"},
       {"labelRect", "days"}, {"progressScroll", "chests"}, {"CarnivalRewardPopBoard", "reward"},
       {"CarnivalRewardPopBoard/rewardTitle", hiddenLabel}, {"CarnivalBoard/lockObj", "contents"});

ROLES({"CarnivalBoard/btnOperate", mainActionRole});

ICON_LABELS({"btnOperate/finishObj", "collect"}, {"btnOperate/unlockObj", "go"},
            {"getRewardObj", "(collected)"}, {"selectObj", "(chosen)"}, {"CarnivalBoard/lockObj", "(locked)"},
            {"progressScroll/getObj", "(collected)"});

}  // namespace
}  // namespace club::carnival
