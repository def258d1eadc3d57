#include "features/cardList/Search.h"

#include <algorithm>
#include <array>
#include <map>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/card/SkillItemModel.h"
#include "host/Controls.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/Choices.h"
#include "tessel/control/ListView.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardList {
namespace {

constexpr size_t mostSkills = 3;
constexpr const char* positions[] = {"FL", "FC",  "FR", "AMC", "ML", "MC",
                                     "MR", "DMC", "DL", "DC",  "DR", "GK"};
constexpr const char* qualities[] = {"1", "2", "3", "4", "5", "5_Plus", "6", "6_Plus", "7"};
constexpr const char* huaweiOnly = "5_Plus";

Value positionTexts() {
  const Value texts = Value::record();
  for (const char* code : positions) texts.set(code, tables()["Letter2NumPos"][code]["displayPos"]);
  return texts;
}

Value qualityTexts() {
  const Value texts = Value::record();
  for (const char* tag : qualities)
    if (tag != std::string(huaweiOnly) || stored::IsContainHWCard.get().truth())
      texts.set(tag, getQualitySign(tag));
  return texts;
}

// ---- Nations, by their first letters ----

struct NationItem : VmButton {
  Ui<Image> flag{this, "flag"};
  Ui<Text> nation{this, "nation"};

  void initView(const Value& key) {
    const Value row = tables()["Nation"][key.text()];
    flag->show(row.isRecord());
    flag->sprite = getNationIcon(key);
    nation->set(row.isRecord() ? row["nation"].text() : trans("none"));
  }
};

struct NationBox : View {
  Ui<Text> letter{this, "letter"};
  Ui<Node> nations{this, "nations"};
};

class NationChoice : public View {
 public:
  Ui<NationItem> btnNation{this, "btnNation"};  // the chosen one; unfolds the others

  NationChoice() {
    btnNation->onClick([this] { boxes_->show(!boxes_->shown()); });
    boxes_->hide();
  }
  void initView(const Value& nation) {
    fillBoxes();
    choose(nation);
  }
  const Value& chosen() const { return chosen_; }

 private:
  Ui<Node> boxes_{this, "nationList"};
  Value chosen_ = "";

  void choose(const Value& nation) {
    chosen_ = nation.text();
    btnNation->initView(chosen_);
    boxes_->hide();
  }

  void fillBoxes() {
    std::map<std::string, std::vector<Value>> byLetter = {{"", {""}}};  // none of them comes first
    for (const auto& [key, row] : tables()["Nation"].entries())
      if (row["display"].num() == 1) byLetter[row["firstLetter"].text()].push_back(key);
    refill<NationBox>(*boxes_, byLetter, [this](NationBox& box, const auto& entry) {
      auto nations = entry.second;
      std::ranges::stable_sort(
          nations, {}, [](const Value& key) { return tables()["Nation"][key.text()]["order"].num(); });
      box.letter->set(entry.first);
      refill<NationItem>(*box.nations, nations, [this](NationItem& item, const Value& key) {
        item.initView(key);
        item.onClick([this, key] { choose(key); });
      });
    });
  }
};

// ---- Skills: up to three, chosen on a page of their own ----

struct SkillItem : VmButton {
  Ui<Image> icon{this, "icon"};
  Ui<Text> skillName{this, "skillName"};
  Ui<Node> selected{this, "selected"};

  void initView(const Value& sid) {
    const SkillItemModel skill = SkillItemModel::byID(sid);
    icon->show(skill.row.isRecord());
    icon->sprite = getSkillIcon(skill.getIconIndex());
    skillName->set(skill.getName());
  }
};

struct SkillPage : View {
  Ui<Text> skillInfo{this, "skillInfo"};
  Ui<ListView<SkillItem>> skills{this, "skills", Cells{.view = {600, 400}, .cell = {190, 60}}};
  Ui<VmButton> btnSkillConfirm{this, "btnSkillConfirm"}, btnSkillCancel{this, "btnSkillCancel"};
};

// ---- The dialog ----

struct PlayerSearchView : DialogView {
  Ui<Text> title{this, "title"};
  Ui<VmButton> btnClose{this, "close"};
  Ui<Node> mainPage{this, "mainPage"};
  Ui<InputField> nameInput{mainPage, "nameInput"};
  Ui<Choices> posArea{mainPage, "posArea"}, qualityArea{mainPage, "qualityArea"};
  Ui<NationChoice> nation{mainPage, "selectNationView"};
  Ui<Node> skillLayout{mainPage, "skillLayout"};
  Ui<VmButton> btnConfirm{mainPage, "btnConfirm"}, btnReset{mainPage, "btnReset"};
  Ui<SkillPage> skillPage{this, "skillPage"};
};

struct PlayerSearchCtrl : CtrlOf<PlayerSearchView> {
  std::vector<Value> skills;
  // On their page, until he confirms. One that is taken out leaves its place to the next.
  std::array<Value, mostSkills> edited;

  PlayerSearchCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    view->btnClose->onClick([this] {
      if (!onBack()) view->close();
    });
    view->btnConfirm->onClick([this] {
      send(Searched, search());
      view->close();
    });
    view->btnReset->onClick([this] {
      show({});
      send(Searched, search());
    });
    view->skillPage->skills->fill = [this](SkillItem& item, const Value& sid) {
      item.selected->show(isEdited(sid));
      item.onClick([this, sid] { toggle(sid); });
    };
    view->skillPage->btnSkillConfirm->onClick([this] { takeSkills(); });
    view->skillPage->btnSkillCancel->onClick([this] {
      edited = {};
      takeSkills();
    });
  }

  void refresh() override { show(args[0]); }
  Args getStatusData() override { return {search()}; }
  bool onBack() override {  // from the skills he goes back to the other page
    const bool amongSkills = view->skillPage->shown();
    if (amongSkills) showMain();
    return amongSkills;
  }

  void show(const Value& search) {
    view->posArea->initView(positionTexts(), search["positions"]);
    view->qualityArea->initView(qualityTexts(), search["qualities"]);
    view->nation->initView(search["nation"]);
    view->nameInput->set(search["name"]);
    skills = search["skills"].isList() ? search["skills"].elements() : std::vector<Value>();
    showMain();
  }
  Value search() const {
    return {{"positions", view->posArea->chosen()},
            {"qualities", view->qualityArea->chosen()},
            {"nation", view->nation->chosen()},
            {"name", view->nameInput->text()},
            {"skills", Value::list(skills)}};
  }

  void showMain() {
    view->title->set(trans("cardIndex_selectTitle"));
    view->mainPage->show();
    view->skillPage->hide();
    std::vector<Value> slots = skills;
    slots.resize(mostSkills);
    refill<SkillItem>(*view->skillLayout, slots, [this](SkillItem& slot, const Value& sid) {
      slot.initView(sid);
      slot.onClick([this] { showSkills(); });
    });
  }

  void showSkills() {
    edited = {};
    std::ranges::copy(skills, edited.begin());
    view->title->set(trans("cardIndex_selectSkill"));
    view->mainPage->hide();
    view->skillPage->show();
    std::vector<Value> all;
    for (const auto& [sid, row] : tables()["EventSkills"].entries()) all.push_back(sid);
    view->skillPage->skills->refresh(all);
    countSkills();
  }
  void countSkills() {
    const auto free = static_cast<size_t>(std::ranges::count(edited, Value()));
    view->skillPage->skillInfo->set(trans("cardIndex_selectSkillCount", mostSkills - free, mostSkills));
  }
  bool isEdited(const Value& sid) const { return std::ranges::count(edited, sid) > 0; }
  void toggle(const Value& sid) {
    const bool takesOut = isEdited(sid);
    const auto place = std::ranges::find(edited, takesOut ? sid : Value());
    if (place == edited.end()) return;  // he has three already
    *place = takesOut ? Value() : sid;
    view->skillPage->skills->refillAll();
    countSkills();
  }
  void takeSkills() {
    skills.assign(edited.begin(), edited.end());
    std::erase(skills, Value());
    showMain();
  }
};

REGISTER_VIEW(SkillItem, "", "Assets/MorvaneRes/Game/UI/Scene/CardIndex/SkillItemListButton.prefab");
SCREEN(Search, PlayerSearchCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardIndex/PlayerSearchBoard.prefab");

WORDS({"btnNation", "nation"}, {"btnSkillCancel", "choose none"}, {"btnSkillConfirm", "choose these"},
      {"skillLayout", "skills"});

}  // namespace
}  // namespace club::cardList
