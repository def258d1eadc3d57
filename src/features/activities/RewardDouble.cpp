// An activity in which the player gets double energy from some purchases
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/control/refill.h"

namespace club::activities {
namespace {

struct EnergyStep : View {
  Ui<Text> times{this, "times"};
  Ui<Node> finish{this, "finish"};

  void initView(double requiredCount, double purchaseCount) {
    times->setCount(requiredCount);
    finish->show(purchaseCount >= requiredCount);
  }
};

struct RewardDoubleView : PageView {
  Ui<Text> buyTimeTxt{this, "buyTimeTxt"};
  Ui<Node> steps{this, "steps"};
  Ui<VmButton> buyStrengthBtn{this, "buyStrengthBtn"};

  RewardDoubleView() {
    buyStrengthBtn->onClick([] { go(BuyEnergy, true); });
  }
};

struct RewardDoubleCtrl : PageOf<RewardDoubleView> {
  void refresh() override {
    showDescriptionAndPeriod();
    const Value purchaseCount = activity().record["value"];
    view->buyTimeTxt->set(trans("reward_double_tip", purchaseCount.num()));
    refill<EnergyStep>(*view->steps, valuesInKeyOrder(activity().firstRow()["condition"]),
                       [&](EnergyStep& step, const Value& requiredCount) {
                         step.initView(requiredCount.num(), purchaseCount.num());
                       });
  }
};
SCREEN(pages::RewardDouble, RewardDoubleCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/RewardDoubleBoard.prefab");

LABELS({"RewardDoubleBoard", ""}, {"steps", "purchases with double energy"}, {"steps/times", "#"},
       {"buyStrengthBtn", "buy energy"});

ROLES({"RewardDoubleBoard/buyStrengthBtn", mainActionRole});

}  // namespace
}  // namespace club::activities
