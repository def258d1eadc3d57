#include "features/cardList/Search.h"

#include "core/Lang.h"
#include "features/cardList/SearchParts.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BackButton.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/Choices.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

struct SkillPage : View {
  Ui<Text> skillInfo{this, "skillInfo"};
  Ui<SkillPicker> skills{this, "skills"};
  Ui<VmButton> btnSkillConfirm{this, "btnSkillConfirm"}, btnSkillCancel{this, "btnSkillCancel"};
};

struct PlayerSearchView : DialogView {
  Ui<Text> title{this, "title"};
  Ui<BackButton> btnClose{this, "close"};
  Ui<Node> mainPage{this, "mainPage"};
  Ui<InputField> nameInput{mainPage, "nameInput"};
  Ui<Choices> posArea{mainPage, "posArea"}, qualityArea{mainPage, "qualityArea"};
  Ui<NationPicker> nation{mainPage, "selectNationView"};
  Ui<SkillSlots> skillLayout{mainPage, "skillLayout"};
  Ui<VmButton> btnConfirm{mainPage, "btnConfirm"}, btnReset{mainPage, "btnReset"};
  Ui<SkillPage> skillPage{this, "skillPage"};
};

struct PlayerSearchCtrl : CtrlOf<PlayerSearchView> {
  std::vector<Value> skills;

  PlayerSearchCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->btnConfirm->onClick([this] {
      send(SearchConfirmed, search());
      view->close();
    });
    view->btnReset->onClick([this] {
      show({});
      send(SearchConfirmed, search());
    });
    view->skillPage->skills->onSelectedCountChange = [this](size_t count) {
      view->skillPage->skillInfo->set(trans("cardIndex_selectSkillCount", count, maxSelectedSkills));
    };
    view->skillPage->btnSkillConfirm->onClick(
        [this] { setSkills(view->skillPage->skills->selectedSkills()); });
    view->skillPage->btnSkillCancel->onClick([this] { setSkills({}); });
  }

  void refresh() override { show(savedStateOr(Search.read(args))); }
  Value stateToSave() override { return search(); }
  bool onBack() override {
    const bool isSkillPageOpen = view->skillPage->isShown();
    if (isSkillPageOpen) showMain();
    return isSkillPageOpen;
  }

  void show(const Value& search) {
    view->posArea->initView(positionNamesByCode(), search["positions"]);
    view->qualityArea->initView(qualityNamesByTag(), search["qualities"]);
    view->nation->initView(search["nation"]);
    view->nameInput->set(search["name"]);
    skills = search["skills"].elements();
    showMain();
  }
  Value search() const {
    return {{"positions", view->posArea->selectedKeys()},
            {"qualities", view->qualityArea->selectedKeys()},
            {"nation", view->nation->selectedNation()},
            {"name", view->nameInput->text()},
            {"skills", Value::list(skills)}};
  }

  void showMain() {
    view->title->set(trans("cardIndex_selectTitle"));
    view->mainPage->show();
    view->skillPage->hide();
    view->skillLayout->initView(skills, [this] { showSkills(); });
  }

  void showSkills() {
    view->title->set(trans("cardIndex_selectSkill"));
    view->mainPage->hide();
    view->skillPage->show();
    view->skillPage->skills->initView(skills);
  }
  void setSkills(const std::vector<Value>& chosen) {
    skills = chosen;
    showMain();
  }
};

REGISTER_VIEW(SkillItem, "", "Assets/MorvaneRes/Game/UI/Scene/CardIndex/SkillItemListButton.prefab");
SCREEN(Search, PlayerSearchCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardIndex/PlayerSearchBoard.prefab");

LABELS({"PlayerSearchBoard", "#"}, {"PlayerSearchBoard/title", hiddenLabel}, {"btnNation", "nation"},
       {"PlayerSearchBoard/qualityArea", "quality"}, {"PlayerSearchBoard/skillPage", ""},
       {"btnSkillCancel", "clear selection"}, {"btnSkillConfirm", "confirm selection"},
       {"skillLayout", "skills"}, {"nationList/letter", hiddenLabel});

}  // namespace
}  // namespace club::cardList
