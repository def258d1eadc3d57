// The Talmira League's rules, with a tab for each topic
#include "core/Tables.h"
#include "features/arena/ArenaBar.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"

namespace club::arena {
namespace {

struct RuleTab : VmButton {
  Ui<Text> title{this, "title"};
};

struct ArenaRulesView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menuGroup"};
  Ui<Text> contentTitle{this, "contentTitle"}, desc{this, "desc"};
};

struct ArenaRulesCtrl : CtrlOf<ArenaRulesView> {
  int page = 1;

  void init() override {
    std::vector<Value> rows;
    for (int id = 1; tables().row("ArenaTips", id).isRecord(); ++id)
      rows.push_back(tables().row("ArenaTips", id));
    view->menu->createMenuItems<RuleTab>(
        rows, [](RuleTab& tab, const Value& row) { tab.title->set(row["position"]); },
        [this](const Value&, size_t index) { show(static_cast<int>(index) + 1); });
  }
  void refresh() override { show(std::max(1, savedStateOr(ArenaRules.read(args)).toint())); }
  Value stateToSave() override { return page; }

  void show(int newPage) {
    page = newPage;
    const Value row = tables().row("ArenaTips", page);
    view->contentTitle->set(row["title"]);
    view->desc->set(row["desc"]);
    view->menu->selectMenuItem(page - 1);
  }
};
SCREEN(ArenaRules, ArenaRulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaRule.prefab");

}  // namespace
}  // namespace club::arena
