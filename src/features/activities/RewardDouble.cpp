// An activity that doubles the energy from some purchases, for example the first, third and fifth
#include "features/activities/Page.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/control/refill.h"

namespace club::activities {
namespace {

struct EnergyStep : View {
  Ui<Text> times{this, "times"};
  Ui<Node> finish{this, "finish"};

  void initView(double needed, double bought) {
    times->set("x" + Value(needed).text());
    finish->show(bought >= needed);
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
    const Value bought = activity().record["value"];
    view->buyTimeTxt->set(trans("reward_double_tip", bought.num()));
    refill<EnergyStep>(
        *view->steps, sortedByKey(activity().onlyRow()["condition"]),
        [&](EnergyStep& step, const Value& needed) { step.initView(needed.num(), bought.num()); });
  }
};
SCREEN(pages::RewardDouble, RewardDoubleCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/RewardDoubleBoard.prefab");

LABELS({"RewardDoubleBoard", ""}, {"steps", "purchases with double energy"}, {"steps/times", "#"});

ROLES({"RewardDoubleBoard/buyStrengthBtn", mainActionRole});

}  // namespace
}  // namespace club::activities
