// The activities screen, with a tab for each activity
#include <algorithm>
#include <set>
#include <string>
#include <tuple>
#include <utility>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/activities/Activity.h"
#include "features/activities/Kinds.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/pay/RealMoney.h"
#include "game/redDot/RedDot.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/PageHost.h"
#include "tessel/control/PickList.h"
#include "tessel/control/ScreenTransitions.h"

namespace club::stored {
inline constexpr StoreKey LastActivity{"keyActivityView"};
}  // namespace club::stored

namespace club::activities {
namespace {

// ---- Red dots ----

Value stateOf(const Activity& activity) {
  const Value states = ReqEventModel::getInfo("activity")[activity.kind()];
  return states.isRecord() ? states[std::to_string(activity.id())] : states;
}

bool hasRedDot(const Activity& activity) {
  if (activity.kind() == "QuizLottery" && ReqEventModel::getInfo("lotteryStake").num() > 0) return true;
  const Value state = stateOf(activity);
  return state == ActivityState::HasReward || state == ActivityState::Unseen;
}

struct ReportedActivities {
  std::set<std::tuple<std::string, int, double>> activities;
};

Task<> reportSeen(Activity activity) {
  if (stateOf(activity) != ActivityState::Unseen || activity.kind() == "Sign") co_return;
  const std::tuple key{activity.kind(), activity.id(), activity.record["beginTime"].num()};
  if (!service<ReportedActivities>().activities.insert(key).second) co_return;
  const Reply reply = co_await activityRead(activity.kind(), activity.id()).asBackgroundAction();
  if (!reply.success) service<ReportedActivities>().activities.erase(key);
}

// ---- The screen ----

class ActivityTab : public View {
  Activity activity_;

 public:
  Ui<Text> label{this, "label"};
  Ui<VmButton> btnClick{this, "btnTouch"};
  Ui<Node> selected{this, "selected"}, newPlayerLogo{this, "newPlayerLogo"};
  Ui<RedDot> redPoint{this, "redPoint", [this] { return hasRedDot(activity_); }};

  void initView(const Activity& activity) {
    activity_ = activity;
    const std::string text = trans(findKind(activity.kind()).label);
    label->set(text.empty() ? activity.record["name"] : Value(text));
    newPlayerLogo->show(tables()["ActivitySort"][activity.kind()]["noobTag"] == 1);
    redPoint->update();
  }
  void mark(bool isChosen) {
    selected->show(isChosen);
    btnClick->acceptTouches(!isChosen);
  }
};

struct ActivitiesView : View {
  Ui<ScreenTransitions> clips{this, "animator", "ActivityEnter", "ActivityLeave"};
  Ui<InfoBar> infoBar{this, "infoBar", InfoBar::Options{.showsEventInEnergyDialog = false}};
  Ui<PickList<ActivityTab, Activity>> tabs{this, "tabs", ListLayout{.view = {240, 560}, .cell = {240, 80}}};
  Ui<Node> contentArea{this, "contentArea"};
};

struct ActivitiesCtrl : CtrlOf<ActivitiesView> {
  PageHost pages;
  std::string requestedTab;  // a name from `nameOf`, or just the kind of an activity
  std::string currentTab;

  static std::string nameOf(const Activity& activity) {
    return activity.kind() + std::to_string(activity.id());
  }

  Task<> requestData() override { replaceActivities((co_await activityList()).val["list"]); }
  void init() override {
    // Unlike `onSelectionChange`, this is called only when the player touches a tab.
    view->tabs->canSelect = [this](const Activity& activity) {
      requestedTab = nameOf(activity);
      return true;
    };
    view->tabs->onSelectionChange = [this](const Activity& activity) {
      if (activity.record.isRecord()) show(activity);
    };
  }

  void refresh() override {
    requestedTab = savedStateOr(Activities.read(args)).text();
    if (requestedTab.empty()) requestedTab = stored::LastActivity.get().text();
    pages.leave();
    view->contentArea->clearChildren();
    pages = {};
    pages.slot = view->contentArea;
    currentTab = "";
    // An open dialog may belong to an activity that has ended.
    if (!showTabs()) dialogs().closeScreenDialogs();
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { showTabs(); });
    whileShown.on(ConsumeDiamond, [this] {
      if (refreshedBy() != Spending::None) reload();
    });
    for (const auto& event : {ConsumeBlackDiamond, PlayerInfoModel_SetMoney})
      whileShown.on(event, [this] {
        if (refreshedBy() == Spending::Any) reload();
      });
    whileShown.on(Charge_Success, [] { reload(); });
  }
  void onExitScene() override { pages.leave(); }
  Value stateToSave() override { return requestedTab; }

  // Returns false if the requested activity isn't available.
  bool showTabs() {
    const std::vector<Activity> list = all();
    const auto found = std::ranges::find_if(list, [this](const Activity& activity) {
      return activity.kind() == requestedTab || nameOf(activity) == requestedTab;
    });
    const size_t index = found == list.end() ? 0 : static_cast<size_t>(found - list.begin());
    const bool isShown = !currentTab.empty() && index == view->tabs->selectedIndex();
    view->tabs->replace(list);
    if (!list.empty()) view->tabs->select(index);
    if (!isShown) view->tabs->scrollToCellImmediate(index);
    return found != list.end();
  }
  void show(const Activity& activity) {
    const std::string name = nameOf(activity);
    if (std::exchange(currentTab, name) == name) return pages.current()->refresh();
    stored::LastActivity.set(activity.kind());
    pages.showAs(name, findKind(activity.kind()).page.path, {activity.record});
    launch(reportSeen(activity));
  }

  Spending refreshedBy() const { return findKind(view->tabs->selectedItem().kind()).refreshedBy; }
};
SCREEN(Activities, ActivitiesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/ActivityCanvas.prefab");

LABELS({"ActivityCanvas/tabs", "activities"});

ROLES({"ActivityCanvas/contentArea", mainActionSubjectRole}, {"ActivityCanvas/rewardBtn", mainActionRole},
      {"ActivityCanvas/goToBtn", mainActionRole}, {"ActivityCanvas/challengeBtn", mainActionRole},
      {"ActivityCanvas/goPayBtn", mainActionRole}, {"ActivityCanvas/buyBtn", mainActionRole});

ICON_LABELS({"newPlayerLogo", "(newcomers)"});

}  // namespace
}  // namespace club::activities
