// The store and its tabs

#include <algorithm>

#include "core/Edition.h"
#include "features/store/Pages.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuMusic.h"
#include "game/guide/GuideModel.h"
#include "host/Labels.h"
#include "host/NativeEvents.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/PageHost.h"
#include "tessel/control/ScreenTransitions.h"
#include "tessel/control/Timer.h"

namespace club::store {
namespace {

constexpr Endpoint storeDay{"store/index"};

constexpr double newClubDays = 7;

// In the scene, the names of the buttons "giftBox" and "gacha" are swapped.
struct Tab {
  std::string_view name;
  const char *button, *page;
};
constexpr Tab tabs[] = {
    {"gacha", "giftBox", DrawPage.path},
    {"giftBox", "gacha", GiftBoxes.path},
    {"item", "item", Mall.path},
    {"agent", "agent", Agent.path},
};

struct Today {
  Value record;

  bool hasNewDraws() const { return record["gacha"] == 1; }
  bool isAgentHere() const { return record["mystery"]["isOpen"].isTruthy() && Edition().hasAgent; }
  Value agentLeavesAt() const { return endTimeAfter(record["mystery"]["activity"]["lastTime"]); }
  const char* firstTab() const {
    const bool showsGifts = record["createDays"].num() < newClubDays && !record["listNull"].isTruthy();
    return showsGifts && !isGuideInProgress("main") ? "giftBox" : "gacha";
  }
};

struct StoreView : View {
  Ui<ScreenTransitions> clips{this, "sceneAnim", "EffectStoreCN", "EffectStoreLeaveCN"};
  Ui<MenuMusic> music{this, "music"};
  Ui<InfoBar> infoBar{this, "infoBar",
                      InfoBar::Options{.showsLuckyPoints = true, .replacesEnergyWithBlackDiamonds = true}};
  Ui<ButtonGroup> menu{this, "menuGroup", ButtonGroup::Names{"giftBox", "item", "gacha", "agent"}};
  Ui<Node> agentTimelimit{menu, "agentTimelimit"};
  Ui<Node> gachaRedPoint{menu->button("giftBox").get(), "gachaRedPoint"};
  Ui<Node> page{this, "page"};

  void initView(const Today& today) {
    gachaRedPoint->show(today.hasNewDraws());
    menu->button("agent")->show(today.isAgentHere());
    agentTimelimit->show(today.isAgentHere() && !today.agentLeavesAt().isAbsent());
  }
};

struct StoreCtrl : CtrlOf<StoreView> {
  Today today;
  std::string currentTab;
  Value drawPageState;
  PageHost pages;

  StoreCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override {
    const Reply reply = co_await storeDay();
    if (reply.success) today.record = reply.val;
  }

  void init() override {
    pages.slot = view->page;
    for (const Tab& tab : tabs)
      view->menu->bindMenuItem(
          tab.button, [this, &tab] { choose(tab, {}, tab.name == "gacha" ? drawPageState : Value()); });
    view->infoBar->btnMoney->onClickIf([this] { return currentTab != "item"; },
                                       [this] { choose(findTab("item")); });
  }
  void refresh() override {
    if (Edition().reportsProgress) natevt().trig(native::Enter_Into_Store);
    view->initView(today);
    if (!today.record.isRecord()) return;
    UIBgmManager::play("Store/storeEnter");
    if (savedState.isRecord()) return choose(findTab(savedState["tab"].text()), {}, savedState["page"]);
    const auto [tab, selection, stickerType] = Shop.read(args);
    choose(findTab(tab.empty() ? today.firstTab() : tab), {selection, stickerType});
  }
  void onEnterScene() override {
    whileShown.on(DrawRedDotChanged, [this](bool isShown) { view->gachaRedPoint->show(isShown); });
  }
  void onExitScene() override { pages.leave(); }
  void onNewDay() override { whileShown.run(askForDay()); }
  Value stateToSave() override {
    return pages.current() ? Value({{"tab", currentTab}, {"page", pages.currentPageState()}}) : savedState;
  }

  Task<> askForDay() {
    co_await requestData();
    view->initView(today);
    sendSafely(AgentDepartureChanged, today.agentLeavesAt());
  }

  static const Tab& findTab(const std::string& name) {
    const Tab* found = std::ranges::find(tabs, name, &Tab::name);
    return found == std::end(tabs) ? tabs[0] : *found;
  }
  void choose(const Tab& tab, const Args& tabArgs = {}, const Value& pageState = {}) {
    view->menu->selectMenuItem(tab.button);
    if (currentTab == "gacha") drawPageState = pages.currentPageState();
    currentTab = tab.name;
    pages.show(tab.page, tab.name == "agent" ? Args{today.agentLeavesAt()} : tabArgs, pageState);
  }
};
SCREEN(Shop, StoreCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/Store.prefab");

LABELS({"menuGroup/gacha", "gift boxes"}, {"menuGroup/giftBox", "recruit players"},
       {"menuGroup/item", "items"}, {"StoreCtrl", "store"});

ICON_LABELS({"agentTimelimit", "The agent is here for a short time."});

}  // namespace
}  // namespace club::store
