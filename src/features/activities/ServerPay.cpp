// An activity with rewards for the total number of diamonds that all managers buy
#include "features/activities/Page.h"
#include "features/activities/RewardList.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/control/ButtonGroup.h"

namespace club::activities {
namespace {

struct ServerPayView : PageView {
  Ui<Text> txtPayNumber{this, "txtPayNumber"};
  Ui<ButtonGroup> groups{this, "groups", ButtonGroup::Names{"normal", "vip"}};
  Ui<RewardList> rewards{this, "rewards"};
  Ui<VmButton> btnVip{this, "btnVip"};

  ServerPayView() {
    btnVip->onClick([] { go(Recharge, "vip"); });
  }
};

struct ServerPayCtrl : PageOf<ServerPayView> {
  void init() override {
    view->groups->bindMenuItems([this](const Value& group) { showRewards(group); });
    view->groups->selectMenuItem("normal");
  }
  void refresh() override {
    showDescriptionAndTimeLeft("remainTime", timeLeftWithDays);
    view->txtPayNumber->set(activity().record["value"]);
    showRewards(view->groups->currentMenuTag());
  }

  void showRewards(const Value& group) {
    std::vector<Value> rows = activity().rows();
    const auto firstVipRow =
        rows.begin() + std::min<std::ptrdiff_t>(serverPayRewardsForEverybody, std::ssize(rows));
    if (group == "vip")
      rows.erase(rows.begin(), firstVipRow);
    else
      rows.erase(firstVipRow, rows.end());
    view->rewards->initView(activity(), std::move(rows));
  }
};
SCREEN(pages::ServerPay, ServerPayCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/NationalWelfareBoard.prefab");

LABELS({"NationalWelfareBoard", "server goals"}, {"txtPayNumber", "diamonds bought so far"},
       {"NationalWelfareBoard/groups", "rewards"}, {"NationalWelfareBoard/normal", "for everybody"},
       {"NationalWelfareBoard/vip", "for VIPs"}, {"NationalWelfareBoard/btnVip", "VIP levels"});

}  // namespace
}  // namespace club::activities
