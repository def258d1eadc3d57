#include "features/activities/Chests.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/items/ClaimButton.h"
#include "game/items/RewardStrip.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"
#include "tessel/dialog/DialogView.h"

namespace club::activities {
namespace {

constexpr Endpoint snatchReceiveReward{"snatch/receiveReward", "periodId", "rewardId"};
constexpr Endpoint visitReceiveChestReward{"visit/receiveChestReward", "periodId", "rewardId"};

struct Kind {
  std::string_view name;
  Endpoint<2> claim;
  const char* explanationKey;
};
constexpr Kind kinds[] = {{"TimeLimitSnatch", snatchReceiveReward, "luckyWheel_getPointDesc"},
                          {"TimeLimitVisit", visitReceiveChestReward, "visit_getPointDesc"}};
const Kind& kindOf(const Activity& activity) {
  const auto* found = std::ranges::find(kinds, activity.kind(), &Kind::name);
  return found == std::end(kinds) ? kinds[0] : *found;
}

constexpr Dialog<void(Activity activity)> ChestBoard{
    "ui/controllers/timeLimitExplore/TimeLimitExplorePointRewardCtrl"};

std::vector<Value> chestsOf(const Activity& activity) {
  std::vector<Value> chests = valuesInKeyOrder(activity.record["chestReward"]);
  std::ranges::stable_sort(chests, {}, numericField("condition"));
  return chests;
}

Task<> claimChest(Activity activity, Value subID) {
  const Reply reply = co_await buy(kindOf(activity).claim(activity.record["ID"].text(), subID));
  if (!reply.success) co_return;
  // The chest's record may have been replaced during the request.
  for (const Value& chest : chestsOf(activity))
    if (chest["subID"] == subID) chest.set("status", RewardStatus::Received);
  sendSafely(Changed);
}

// ---- The board ----

struct ChestRow : View {
  Ui<Text> tips{this, "tips"};
  Ui<RewardStrip> rewards{this, "itemScrollAtOnce"};
  Ui<ClaimButton> claim{this, "claim"};
};

struct ChestBoardView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ListView<ChestRow>> chests{this, "scrollView", ListLayout{.view = {700, 440}, .cell = {700, 110}}};
};

struct ChestBoardCtrl : CtrlOf<ChestBoardView> {
  ChestBoardCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void init() override {
    view->chests->fill = [this](ChestRow& row, const Value& chest) {
      const Activity activity = ChestBoard.read(args);
      row.tips->set(trans(kindOf(activity).explanationKey, chest["condition"]));
      row.rewards->initView(chest["contents"], {.groupsPiecesWithCards = true});
      row.claim->initView(chest["status"],
                          [activity, id = chest["subID"]] { launch(claimChest(activity, id)); });
    };
  }
  void refresh() override { view->chests->replace(chestsOf(ChestBoard.read(args))); }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { refresh(); });
  }
};
SCREEN(ChestBoard, ChestBoardCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Explore/TimeLimitPointRewardBoard.prefab");

}  // namespace

void unlockChests(const Activity& activity, double repetitionCount) {
  for (const Value& chest : chestsOf(activity))
    if (chest["status"] == RewardStatus::NotEarned && chest["condition"].num() <= repetitionCount)
      chest.set("status", RewardStatus::Earned);
  sendSafely(Changed);
}

void ChestCell::initView(const Value& chest) {
  condition->set(chest["condition"]);
  lockObj->show(chest["status"] == RewardStatus::NotEarned);
  enableObj->show(chest["status"] == RewardStatus::Earned);
  getObj->show(chest["status"] == RewardStatus::Received);
}

ChestStrip::ChestStrip() : ListView({.view = {600, 90}, .cell = {90, 90}, .isHorizontal = true}) {
  fill = [this](ChestCell& cell, const Value& chest) {
    cell.enableObj->onClick([this, id = chest["subID"]] { launch(claimChest(activity_, id)); });
    for (VmButton* button : {&*cell.lockObj, &*cell.getObj})
      button->onClick([this] { go(ChestBoard, activity_); });
  };
}

void ChestStrip::initView(const Activity& activity) {
  activity_ = activity;
  replace(chestsOf(activity));
}

LABELS({"TimeLimitPointRewardBoard", "chest contents"}, {"enableObj", "open"},
       {"pointScroll/getObj", "contents"}, {"ExploreBoard/condition", "unlocks at # points"},
       {"LuckyWheelExBoard/condition", "unlocks at # draws"}, {"pointScroll", "chests"},
       {"pointScroll/lockObj", "contents"});

ICON_LABELS({"pointScroll/getObj", "(collected)"});

}  // namespace club::activities
