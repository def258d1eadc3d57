// The result of a war that has just ended, and a list of past wars
#include "core/Lang.h"
#include "features/guildWar/GuildWar.h"
#include "features/guildWar/WarSummary.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::guildWar {
namespace {

struct WarResultView : DialogView {
  Ui<WarSummary> war{this, "war"};
  Ui<BackButton> btnConfirm{this, "btnConfirm"};
};

struct WarResultCtrl : CtrlOf<WarResultView> {
  WarResultCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  void refresh() override { view->war->initView(WarResult.read(args)); }
};
SCREEN(WarResult, WarResultCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarSettlement.prefab");

struct PeriodTab : VmButton {
  Ui<Text> label{this, "label"};
};

struct RecentWarsView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ButtonGroup> periods{this, "periods"};
  Ui<Node> wars{this, "wars"};
  Ui<TerminalLabel> none{this, "none yet"};
};

struct RecentWarsCtrl : CtrlOf<RecentWarsView> {
  std::vector<Value> wars;
  std::vector<std::shared_ptr<WarSummary>> summaries;

  Task<> requestData() override { wars = valuesInKeyOrder((co_await recentGuildWar()).val["list"]); }

  void refresh() override {
    view->none->show(wars.empty());
    view->wars->clearChildren();
    summaries.clear();
    for (const Value& war : wars) {
      summaries.push_back(addPart<WarSummary>(*view->wars, "war"));
      summaries.back()->initView({war});
    }
    view->periods->createMenuItems<PeriodTab>(
        wars,
        [](PeriodTab& tab, const Value& war) { tab.label->set(trans("guildwar_period2", war["period"])); },
        [this](const Value&, size_t index) { choose(index); });
    if (!wars.empty()) choose(wars.size() - 1);
  }
  void choose(size_t index) {
    view->periods->selectMenuItem(index);
    for (size_t each = 0; each < summaries.size(); ++each) summaries[each]->show(each == index);
  }
};
SCREEN(RecentWars, RecentWarsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildWar/GuildWarMyData.prefab");

LABELS({"GuildWarMyData", "past wars"}, {"GuildWarSettlement", "war over"});

}  // namespace
}  // namespace club::guildWar
