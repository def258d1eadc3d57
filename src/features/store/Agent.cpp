// The agent, who sells footballers and exchanges two cards for one.
#include "features/store/Pages.h"
#include "features/store/TimeBadge.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/PageHost.h"

namespace club::store {
namespace {

constexpr const char *aid = "aid", *exchange = "exchange";

struct AgentView : View {
  Ui<ButtonGroup> menu{this, "menuScript", ButtonGroup::Names{aid, exchange}};
  Ui<TimeBadge> timeLimit{this, "timeLimit", "agent_limit"};
  Ui<Node> pageArea{this, "pageArea"};
};

struct AgentCtrl : CtrlOf<AgentView> {
  PageHost pages;

  void init() override {
    pages.slot = view->pageArea;
    view->menu->bindMenuItem(aid, [this] { pages.show(MysteryShop.path); });
    view->menu->bindMenuItem(exchange, [this] { pages.show(CardExchange.path); });
  }
  void refresh() override {
    view->timeLimit->initView(Agent.read(args));
    const bool isExchange = savedState["tab"] == exchange;
    view->menu->selectMenuItem(isExchange ? exchange : aid);
    pages.show(isExchange ? CardExchange.path : MysteryShop.path, {}, savedState["page"]);
  }
  void onEnterScene() override {
    whileShown.on(AgentDepartureChanged, [this](const Value& end) { view->timeLimit->initView(end); });
  }
  void onExitScene() override { pages.leave(); }
  Value stateToSave() override {
    return {{"tab", view->menu->currentMenuTag()}, {"page", pages.currentPageState()}};
  }
};
SCREEN(Agent, AgentCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/Agent.prefab");

}  // namespace

LABELS({"menuScript/aid", "players on offer"});

ICON_LABELS({"Agent/timeLimit", ""});

}  // namespace club::store
