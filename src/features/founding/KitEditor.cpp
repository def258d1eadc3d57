// Changes the pattern and the colours of the club's home or away kit.
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/founding/DesignEditor.h"
#include "features/founding/KitPreview.h"
#include "features/founding/Requests.h"
#include "game/Screens.h"
#include "game/bars/InfoBar.h"
#include "game/club/Kit.h"
#include "game/club/KitWords.h"
#include "game/team/Shirt.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/Popups.h"
#include "tessel/Sounds.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::founding {
namespace {

constexpr size_t visibleShirts = 15;
constexpr const char *sampleColor = "10", *samplePattern = "Mask_24";

Value patterns() {
  const Value kits = Value::list();
  for (const Value& pattern : initialKitPatternIds().items()) {
    const Value kit = kitInCrestColors(sampleColor);
    kit.set("mask", pattern);
    kits.push(kit);
  }
  return kits;
}

Value colors() {
  const Value kits = Value::list();
  for (const auto& [color, row] : tables()["TeamLogoColor"].entries()) {
    const Value kit = kitInCrestColors(color);
    kit.set("mask", samplePattern);
    kits.push(kit);
  }
  return kits;
}

const struct Tab {
  const char* tag;
  std::vector<const char*> fields;
  Value (*kits)();
  std::string (*describe)(const Value& kit);
} tabs[] = {
    {"mask", {"mask"}, patterns, describePattern},
    {"color", {"colorId", "maskRedChannel", "maskGreenChannel", "maskBlueChannel"}, colors, describeColors}};

struct SmallShirt : VmButton {
  Ui<Image> shirt{this, "shirt"};
  Ui<TerminalOnlyText> brings{this, "brings"};
  Ui<Node> chosen{this, "chosen"};
};

struct KitEditorView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names{"mask", "color"}};
  Ui<ListView<SmallShirt>> shirts{this, "shirts", ListLayout{.view = {600, 360}, .cell = {120, 120}}};
  Ui<Node> scrollBar{this, "scrollBar"};
  Ui<Text> kitName{this, "kitName"};
  Ui<KitPreview> model{this, "model"};
  Ui<TerminalLabel> notSaved{this, "(not saved yet)"};
  Ui<VmButton> btnSave{this, "btnSave"};
};

struct KitEditorCtrl : DesignEditor<KitEditorView> {
  bool isHome = false;
  const Tab* tab = tabs;
  Value kit, chosenKit;

  void init() override {
    for (const Tab& each : tabs) view->menu->bindMenuItem(each.tag, [this, &each] { showTab(each); });
    view->shirts->fill = [this](SmallShirt& button, const Value& item) {
      team::dress(*button.shirt, item);
      button.brings->set(tab->describe(item));
      button.chosen->show(chosenKit == item);
      button.onClick([this, item] { choose(item); });
    };
    view->btnSave->onClick([this] { run([this]() -> Task<> { co_await save(); }); });
  }

  void refresh() override {
    const auto [home, tag] = KitEditor.read(args);
    isHome = home;
    const Value state = savedStateOr({{"tab", tag}}), unsavedKit = state["unsavedKit"];
    showTab(state["tab"] == "color" ? tabs[1] : tabs[0]);
    view->menu->selectMenuItem(tab->tag);
    markChosen(unsavedKit.isAbsent() ? Value() : state["chosenKit"]);
    kit = (unsavedKit.isAbsent() ? savedKit() : unsavedKit).clone();
    view->kitName->set(trans(isHome ? "home_team_uniform" : "away_team_uniform"));
    view->model->faceForward();
    wear();
  }
  // The saved kit isn't part of the state, because another screen may replace it.
  Value stateToSave() override {
    return {{"tab", tab->tag},
            {"chosenKit", chosenKit},
            {"unsavedKit", view->notSaved->isShown() ? kit : Value()}};
  }

  void showTab(const Tab& shownTab) {
    tab = &shownTab;
    chosenKit = {};
    view->shirts->refresh(tab->kits());
    view->scrollBar->show(view->shirts->count() > visibleShirts);
  }

  void choose(const Value& item) {
    for (const char* field : tab->fields) kit.set(field, item[field]);
    setReadableNumberColors(kit);
    markChosen(item);
    wear();
  }

  void markChosen(const Value& item) {
    chosenKit = item;
    view->shirts->refillAll();
  }

  Value savedKit() const { return isHome ? currentKits().home : currentKits().away; }

  void wear() {
    view->notSaved->show(kit != savedKit());
    view->model->wear(kit);
    if (view->model->isIdle()) view->model->strikePose(host().random.integer(1, KitPreview::poseCount));
  }

  Task<bool> save() override {
    UISoundManager::play("Player/encourageSound", 1);
    Kits kits = currentKits();
    pickRandomKitIcons(kits);  // the edited kit has no icon of its own
    (isHome ? kits.home : kits.away) = kit.clone();
    (isHome ? kits.homeGk : kits.awayGk) = keeperKitFor(kit);
    if (const Value crowd = spectatorColorsFor(kit); isHome && !crowd.isAbsent()) kits.spectators = crowd;
    if (!(co_await changeTeamUniform(kits)).success) co_return false;
    setCurrentKits(kits);
    view->notSaved->hide();
    markChosen({});
    showToast("formation_saveSuccess");
    co_return true;
  }
};

SCREEN(KitEditor, KitEditorCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TeamCreate/Prefab/TeamUniformModify.prefab");

REGISTER(ExitWarning, {KitEditorCtrl::exitWarning});

LABELS({"shirts/shirt", hiddenLabel}, {"TeamUniformModifyCtrl", "your kits"}, {"menu/mask", "pattern"},
       {"model/player", "preview: #"}, {"shirts", "options"});

ICON_LABELS({"shirts/chosen", "(chosen)"});

}  // namespace
}  // namespace club::founding
