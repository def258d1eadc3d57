// Lets the player select a formation. Tabs group the formations by number of defenders or forwards.
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/team/LineUps.h"
#include "game/team/PitchPlaces.h"
#include "game/team/PlayerTeamsModel.h"
#include "game/team/Shirt.h"
#include "host/Labels.h"
#include "rules/MatchConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::lineup {
using namespace team;

namespace {

constexpr int byDefenders = 1, byForwards = 2;  // values of `selectedType`

struct Tab {
  const char* name;
  int selectedType;
  const char* category;
  int value;
};
constexpr Tab tabs[] = {{"category1", byDefenders, "formationCategory", 1},  // three defenders
                        {"category2", byDefenders, "formationCategory", 2},  // four
                        {"category3", byDefenders, "formationCategory", 3},  // five
                        {"category4", byForwards, "formationCategory2", 1},  // one forward
                        {"category5", byForwards, "formationCategory2", 2},  // two
                        {"category6", byForwards, "formationCategory2", 3}};

constexpr Vec2 pitchSize{180, 240};
constexpr ListLayout formationCells = {.view = {1040, 616}, .cell = {200, 300}, .space = {8, 8}};

// The heights at which a formation's name stands. "Diamond MF 4-4-2" has two lines, and "4-4-1-1" has one.
struct NameLines {
  double middle, upper, lower;
};
void showName(const std::string& name, Text& words, Text& numbers, const NameLines& heights) {
  const size_t digit = std::min(name.find_first_of("0123456789"), name.size());
  words.set(name.substr(0, digit));
  numbers.set(name.substr(digit));
  words.position.y = digit == name.size() ? heights.middle : heights.upper;
  numbers.position.y = digit == 0 ? heights.middle : heights.lower;
}

struct FormationItem : View {
  Ui<Node> courtContent{this, "courtContent", Size{pitchSize.x, pitchSize.y}}, border{this, "border"};
  Ui<VmButton> radioBox{this, "radioBox"};
  Ui<Text> words{this, "txtStringName"}, numbers{this, "txtNumberName"};

  FormationItem() {
    const PlayerInfoModel me;
    for (int i = 1; i <= match::starterCount; ++i) {
      const auto shirt = make<Image>();
      if (i == match::starterCount)
        dress(*shirt, me.getTeamUniform("homeGkShirt"));
      else if (me.wearsSpecialKit())
        showSpecialKit(*shirt, me.getSpecialKit());
      else
        dress(*shirt, me.getTeamUniform("homeShirt"));
      courtContent->add(shirt);
    }
  }

  void initView(const Value& formationID, bool isSelected) {
    showName(getFormationNameById(formationID), *words, *numbers, {.middle = 0, .upper = 10, .lower = -10});
    const auto points = getPosList(formationID, PitchOrientation::Upright);
    for (size_t i = 0; i < points.size(); ++i)
      courtContent->children()[i]->position = {points[i].x * pitchSize.x, points[i].y * pitchSize.y};
    border->show(isSelected);
    if (isSelected)
      radioBox->selectBtn();
    else
      radioBox->unselectBtn();
  }
};

struct FormationChoiceView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ButtonGroup> category{
      this, "tabs",
      ButtonGroup::Names{tabs[0].name, tabs[1].name, tabs[2].name, tabs[3].name, tabs[4].name, tabs[5].name}};
  Ui<Text> words{this, "formationStringName"}, numbers{this, "formationNumberName"};
  Ui<ListView<FormationItem>> formations{this, "formations", formationCells};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct FormationChoiceCtrl : CtrlOf<FormationChoiceView> {
  Value selected;
  int selectedType = 0;
  const Tab* tab = nullptr;

  void init() override {
    for (const Tab& each : tabs) view->category->bindMenuItem(each.name, [this, &each] { showTab(each); });
    view->formations->fill = [this](FormationItem& item, const Value& id) {
      item.initView(id, id.num() == selected.num());
      item.radioBox->onClick([this, id] { select(id); });
    };
    view->btnConfirm->onClick(
        [this] { close({{"formationID", selected.num()}, {"selectedType", selectedType}}); });
  }

  void refresh() override {
    std::tie(selected, selectedType) = FormationChoice.read(args);
    const int tabType = selectedType == byForwards ? byForwards : byDefenders;
    const Value formation = tables().row("Formation", selected);
    for (const Tab& each : tabs)
      if (each.selectedType == tabType && formation[each.category].num() == each.value) {
        view->category->selectMenuItem(each.name);
        showTab(each);
      }
    showSelected();
  }

  void showTab(const Tab& newTab) {
    tab = &newTab;
    std::vector<Value> ids;
    size_t index = 0;
    for (const auto& [id, formation] : tables()["Formation"].entries()) {
      if (formation[newTab.category].num() != newTab.value) continue;
      if (id.num() == selected.num()) index = ids.size();
      ids.push_back(id);
    }
    view->formations->refresh(ids);
    view->formations->scrollToCellImmediate(index);
  }

  void select(const Value& id) {
    selected = id;
    selectedType = tab->selectedType;
    view->formations->refillAll();
    showSelected();
  }

  void showSelected() {
    showName(getFormationNameById(selected), *view->words, *view->numbers,
             {.middle = 5, .upper = 25, .lower = -10});
  }
};

SCREEN(FormationChoice, FormationChoiceCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationSelect.prefab");

LABELS({"category1", "three at the back"}, {"category2", "four at the back"},
       {"category3", "five at the back"}, {"category4", "one forward"}, {"category5", "two forwards"},
       {"category6", "three forwards"}, {"formationNumberName", ""}, {"radioBox", ""}, {"txtNumberName", ""},
       {"FormationSelect", "formation"});

ICON_LABELS({"FormationSelect/border", "(chosen)"});

}  // namespace
}  // namespace club::lineup
