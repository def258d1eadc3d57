// Lets the player change the parts of the club's crest.
#include <algorithm>

#include "features/founding/DesignEditor.h"
#include "features/founding/Requests.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/club/Crest.h"
#include "game/club/CrestDrawing.h"
#include "game/club/CrestView.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "tessel/Sounds.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::founding {
namespace {

constexpr const char* plainFrame = "Frame1_1";

Value firstCrest() { return {{"boardId", "Board1"}, {"borderId", plainFrame}, {"colorId", "13"}}; }

Value pictures(const char* kind, const char* part, bool canBeEmpty) {
  const Value items = Value::list();
  if (canBeEmpty) items.push(Value::record());
  for (const Value& id : crestPictureIds(kind).items()) items.push({{part, id}});
  return items;
}

Value coloredBoards() {
  const Value items = Value::list();
  for (const Value& board : crestBoardIds().items())
    for (const Value& color : crestColorIdsFor(board).items())
      items.push({{"boardId", board}, {"colorId", color}, {"borderId", plainFrame}});
  return items;
}

const struct Tab {
  const char* tag;
  std::vector<const char*> parts;
  Value (*items)();
} tabs[] = {{"border", {"borderId"}, [] { return pictures("frame", "borderId", false); }},
            {"color", {"boardId", "colorId"}, coloredBoards},
            {"icon", {"iconId"}, [] { return pictures("figure", "iconId", true); }},
            {"ribbon", {"ribbonId"}, [] { return pictures("ribbon", "ribbonId", true); }}};

const Tab& borderTab = tabs[0];

const Tab& tabOf(const Value& tag) {
  const auto tab = std::ranges::find(tabs, tag.text(), &Tab::tag);
  return tab == std::end(tabs) ? borderTab : *tab;
}

// Returns "shape 2, border 3" for "Frame2_3".
std::string borderName(const Value& id) {
  const std::string text = id.text();
  const size_t numbersStart = std::min(std::string_view("Frame").size(), text.size());
  return "shape " + join(split(text.substr(numbersStart), "_"), ", border ");
}

struct PartButton : VmButton {
  Ui<CrestDrawing> part{this, "part"};
  Ui<TerminalOnlyText> border{this, "borderName"};
  Ui<Node> none{this, "none"}, chosen{this, "chosen"};
};

struct CrestEditorView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names{"border", "color", "icon", "ribbon"}};
  Ui<ListView<PartButton>> parts{this, "parts", ListLayout{.view = {600, 400}, .cell = {120, 120}}};
  Ui<Node> scrollBar{this, "scrollBar"};
  Ui<CrestView> logo{this, "logo"};
  Ui<TerminalLabel> notSaved{this, "(not saved yet)"};
  Ui<VmButton> btnSave{this, "btnSave"};
};

struct CrestEditorCtrl : DesignEditor<CrestEditorView> {
  const Tab* tab = &borderTab;
  Value crest;
  Value selections;  // {tab: latest selection}

  void init() override {
    for (const Tab& each : tabs) view->menu->bindMenuItem(each.tag, [this, &each] { showTab(each); });
    view->parts->fill = [this](PartButton& button, const Value& item) {
      button.part->initView(item);
      button.border->set(tab == &borderTab ? borderName(item["borderId"]) : "");
      button.none->show(item.size() == 0);
      button.chosen->show(selections[tab->tag] == item);
      button.onClick([this, item] { choose(item); });
    };
    view->btnSave->onClick([this] { run(saveAndLeave()); });
  }

  void refresh() override {
    const Value state = savedStateOr({{"tab", CrestEditor.read(args)}}), unsavedCrest = state["unsavedCrest"];
    crest = (unsavedCrest.isAbsent() ? PlayerInfoModel().getTeamLogo() : unsavedCrest).clone();
    selections = unsavedCrest.isAbsent() ? Value::record() : state["selections"];
    showTab(tabOf(state["tab"]));
    view->menu->selectMenuItem(tab->tag);
    show();
  }
  // The saved crest isn't part of the state, because another screen may replace it.
  Value stateToSave() override {
    return {{"tab", tab->tag},
            {"selections", selections},
            {"unsavedCrest", view->notSaved->isShown() ? crest : Value()}};
  }

  void showTab(const Tab& shownTab) {
    tab = &shownTab;
    view->parts->refresh(tab->items());
    view->scrollBar->show(tab != &borderTab);
  }

  void choose(const Value& item) {
    if (!crest.isRecord()) crest = firstCrest();
    for (const char* part : tab->parts) crest.set(part, item[part]);
    selections.set(tab->tag, item);
    view->parts->refillAll();
    show();
  }

  void show() {
    view->logo->initView(crest);
    view->notSaved->show(crest != PlayerInfoModel().getTeamLogo());
  }

  Task<bool> save() override {
    UISoundManager::play("Player/encourageSound", 1);
    if (!(co_await changeTeamLogo(crest)).success) co_return false;
    PlayerInfoModel().setTeamLogo(crest);
    co_return true;
  }
  Task<> saveAndLeave() {
    if (co_await save()) back();
  }
};

SCREEN(CrestEditor, CrestEditorCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TeamCreate/Prefab/TeamLogoModify.prefab");

REGISTER(ExitWarning, {CrestEditorCtrl::exitWarning});

LABELS({"TeamLogoModifyCtrl", "your crest"}, {"TeamLogoModify/logo", ""},
       {"TeamLogoModify/board", "preview: #"}, {"TeamLogoModify/icon", "#"}, {"parts", "designs"},
       {"parts/icon", "#"}, {"parts/board", "#"}, {"parts/ribbon", "#"}, {"menu/border", "border"},
       {"menu/icon", "emblem"}, {"menu/ribbon", "ribbon"}, {"menu/color", "colours"});

ICON_LABELS({"parts/none", "none"}, {"parts/chosen", "(chosen)"}, {"scrollBar", ""});

}  // namespace
}  // namespace club::founding
