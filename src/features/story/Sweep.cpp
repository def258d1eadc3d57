#include "features/story/Sweep.h"

#include "core/Lang.h"
#include "features/story/Play.h"
#include "features/story/WantedItemPanel.h"
#include "game/account/LevelNotices.h"
#include "game/items/Grant.h"
#include "game/items/RewardStrip.h"
#include "game/items/ShowReward.h"
#include "game/pay/Cost.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "host/UnseenAnimations.h"
#include "tessel/Dialogs.h"
#include "tessel/Request.h"
#include "tessel/SceneStack.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::story {
namespace {

constexpr Endpoint questSweep{"quest/sweep", "qid"};
constexpr Endpoint questSweepTen{"quest/sweepTen", "qid", "cnt"};

constexpr double barFade = 0.5, untilNextBar = 0.5, expFade = 0.3;  // seconds
constexpr size_t barsInView = 2;
constexpr ListLayout barCells{.view = {900, 320}, .cell = {900, 150}, .space = {0, 10}};
constexpr ListLayout boxCells{.view = {800, 140}, .cell = {110, 140}, .space = {10, 0}, .isHorizontal = true};

struct Bar {
  int number = 0;
  Value contents;
  bool isTotal = false;
};

struct SweepBar : View {
  Ui<Text> title{this, "title"};
  Ui<TerminalLabel> total{this, "Total"};
  Ui<RewardStrip> rewards{this, "rewardContent", boxCells};

  SweepBar() { rewards->alsoDragsOuterList = false; }
  void initView(const Bar& bar) {
    title->set(bar.number > 0 ? trans("sweep_title") + std::to_string(bar.number) : "");
    total->show(bar.isTotal);
    rewards->initView(bar.contents,
                      {.isReceived = bar.isTotal, .box = {.showsName = true, .opensDetails = false}});
  }
};

struct SweepView : DialogView {
  Ui<ListView<SweepBar, Bar>> bars{this, "sweepContent", barCells};
  Ui<Text> expNum{this, "expNum"};
  Ui<WantedItemPanel> wantedItem{this, "debrisObj"};
  Ui<BackButton> confirmButton{this, "confirmButton"};

  SweepView() { wantedItem->hide(); }
  void addBar(const Bar& bar) {
    const size_t index = bars->count();
    bars->addItem(bar);
    if (index >= barsInView) bars->scrollToCell(index + 1 - barsInView);
    if (const auto row = bars->getItem(index)) tween(*row, barFade).from(0, row->alpha);
  }
  void showExp(const Value& total) { expNum->set(total["exp"]["addExp"].num()); }
};

struct SweepOnceView : SweepView {
  void initView(const Value& reward) {
    for (const Value& contents : reward["list"].items()) addBar({.contents = contents});
    showExp(reward["total"]);
    wantedItem->initView(reward["total"]);
  }
};
REGISTER_VIEW(SweepOnceView, "", "Assets/MorvaneRes/Game/UI/Scene/Quest/SweepOnceRewards.prefab");

struct SweepRepeatedlyView : SweepView {
  void initView(const Value& reward) { run(showAll(reward)); }

  Task<> showAll(Value reward) {
    bars->canScroll = false;
    expNum->alpha = 0;
    int number = 0;
    for (const Value& contents : reward["list"].items()) {
      ++number;
      addBar({.number = number, .contents = contents});
      co_await pauseForAnimation(untilNextBar);
    }
    addBar({.contents = reward["total"], .isTotal = true});
    showExp(reward["total"]);
    tween(*expNum, expFade).to(expNum->alpha, 1);
    co_await pauseForAnimation(untilNextBar);
    bars->canScroll = true;
    wantedItem->initView(reward["total"]);
  }
};
REGISTER_VIEW(SweepRepeatedlyView, "", "Assets/MorvaneRes/Game/UI/Scene/Quest/SweepRepeatedlyRewards.prefab");

Value energyLeft(const Reply& reply) { return {{"sp", reply.val["info"]["sp"]}}; }
COSTS({questSweep.path, energyLeft}, {questSweepTen.path, energyLeft});

void reportSweep(const Reply& reply) { reportGains(reply.val["reward"]["total"], "2", "2"); }
REPORTS({questSweep.path, reportSweep}, {questSweepTen.path, reportSweep});

void applySweep(const Value& sweep) {
  selectStageUnlockedBy([&] { grant(sweep["reward"]["total"]); });
  updateProgress(sweep["questInfo"]);
}

template <class V>
Task<> applyAndShow(Value sweep) {
  const auto notices = std::make_shared<LevelNoticePause>();
  applySweep(sweep);
  co_await TaskOwnerChange{scenes().curSceneInfo()};  // the dialogs below end with the current screen
  const auto view = dialogs().showDialog<V>();
  view->initView(sweep["reward"]);
  grantAndShowEventDrops(sweep);
  co_await waitForAnswer(view->dialog());
  co_await announceProgress(notices);
}

}  // namespace

Task<> sweepStageOnce(Stage stage) {
  const Reply reply = co_await questSweep(stage.id);
  if (reply.success) co_await applyAndShow<SweepOnceView>(reply.val);
}

Task<> sweepStage(Stage stage, int count) {
  const Reply reply = co_await questSweepTen(stage.id, count);
  if (reply.success) co_await applyAndShow<SweepRepeatedlyView>(reply.val);
}

LABELS({"sweepContent", ""}, {"SweepOnceRewards", "rush rewards"}, {"SweepRepeatedlyRewards", "rush rewards"},
       {"SweepOnceRewards/expNum", hiddenLabel}, {"SweepRepeatedlyRewards/expNum", hiddenLabel});

}  // namespace club::story
