// Simpler versions of the search dialog for cards
#include <algorithm>

#include "features/cardList/Search.h"
#include "features/cardList/SearchParts.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/Choices.h"
#include "tessel/control/Dropdown.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

// ---- Search by one value per field ----

struct FieldSearchView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Choices> positions{this, "positions"}, qualities{this, "qualities"};
  Ui<InputField> nameInput{this, "nameInput"};
  Ui<Dropdown> nation{this, "nationality"};
  Ui<SkillSlots> skills{this, "skills"};
  Ui<VmButton> btnSearch{this, "btnSearch"}, btnReset{this, "btnReset"};

  FieldSearchView() {
    positions->isSingleChoice = qualities->isSingleChoice = true;
    skills->emptyText = "?";
  }
};

struct FieldSearchCtrl : CtrlOf<FieldSearchView> {
  std::vector<Value> skills;

  FieldSearchCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnSearch->onClick([this] {
      send(SearchConfirmed, search());
      view->close();
    });
    view->btnReset->onClick([this] { show({}); });
  }
  void refresh() override { show(FieldSearch.read(args)); }

  void show(const Value& search) {
    view->positions->initView(positionNamesByCode(), search["positions"]);
    view->qualities->initView(qualityNamesByTag(), search["qualities"]);
    view->nameInput->set(search["name"]);
    view->nation->initView(nationNamesByKey(), search["nation"]);
    showSkills(search["skills"].elements());
  }
  Value search() const {
    return {{"positions", view->positions->selectedKeys()},
            {"qualities", view->qualities->selectedKeys()},
            {"nation", view->nation->selectedKey()},
            {"name", view->nameInput->text()},
            {"skills", Value::list(skills)}};
  }

  void showSkills(const std::vector<Value>& chosen) {
    skills = chosen;
    view->skills->initView(skills, [this] { run(chooseSkills()); });
  }
  Task<> chooseSkills() {
    const Value chosen = co_await ask(SkillChoice, Value::list(skills));
    if (chosen.isList()) showSkills(chosen.elements());
  }
};
SCREEN(FieldSearch, FieldSearchCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerList/SearchBox.prefab");

// ---- Skills for the search ----

struct SkillChoiceView : DialogView {
  Ui<Text> count{this, "count"};
  Ui<SkillPicker> skills{this, "scroll"};
  Ui<VmButton> btnClose{this, "btnClose"};
};

struct SkillChoiceCtrl : CtrlOf<SkillChoiceView> {
  SkillChoiceCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->skills->onSelectedCountChange = [this](size_t count) {
      view->count->set(std::to_string(count) + " / " + std::to_string(maxSelectedSkills));
    };
    view->btnClose->onClick([this] { close(Value::list(view->skills->selectedSkills())); });
  }
  void refresh() override { view->skills->initView(SkillChoice.read(args).elements()); }
};
SCREEN(SkillChoice, SkillChoiceCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardIndex/CardIndexSkillList.prefab");

// ---- Search by quality ----

struct QualityTab : VmButton {
  Ui<Text> text{this, "text"};
};

struct QualitySearchView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<ButtonGroup> qualities{this, "qualities"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct QualitySearchCtrl : CtrlOf<QualitySearchView> {
  Value chosen;

  QualitySearchCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnConfirm->onClick([this] {
      const Value previous = QualitySearch.read(args),
                  search = previous.isRecord() ? previous.clone() : Value::record();
      search.set("qualities", chosen.isAbsent() ? Value::list() : Value::list({chosen}));
      send(SearchConfirmed, search);
      view->close();
    });
  }
  void refresh() override {
    chosen = QualitySearch.read(args)["qualities"][0];
    const Value texts = qualityNamesByTag();
    std::vector<Value> tags;
    for (const auto& [tag, text] : texts.entries()) tags.insert(tags.begin(), tag);
    view->qualities->createMenuItems<QualityTab>(
        tags, [&](QualityTab& tab, const Value& tag) { tab.text->set(texts[tag]); },
        [this](const Value& tag) { chosen = tag; });
    view->qualities->selectMenuItem(std::ranges::find(tags, chosen) - tags.begin());
  }
};
SCREEN(QualitySearch, QualitySearchCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/CardIndex/QualitySearchBoard.prefab");

LABELS({"CardIndexSkillList", "skills"}, {"CardIndexSkillList/scroll", "all skills"},
       {"QualitySearchBoard", "quality"}, {"QualitySearchBoard/qualities", "quality"},
       {"SearchBox", "search"}, {"SearchBox/qualities", "quality"});

}  // namespace
}  // namespace club::cardList
