// The rules of badges, with a table of their grades, and a list of all blessings
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Medals.h"
#include "features/peak/PeakBar.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::medals {
namespace {

constexpr int idsPerGrade = 1000;  // the badges of grade 2 have the ids from 2001

// ---- The rules ----

struct GradeRow : View {
  Ui<Text> mName{this, "mName"}, des1{this, "des1"}, des2{this, "des2"}, des3{this, "des3"};

  void initView(const Value& row) {
    mName->set(gradeText(row["quality"].toint()) + trans("medal_quality_name"));
    for (const auto& [attribute, points] : row["medalBaseType"].entries())  // each badge has one
      des1->set(trans("medal_quality_add_property") + points.text());
    const Value skillLevels = row["additionalSkillLevelUp"];
    const std::string extraAttribute = extraAttributeRange(row, " - ");
    des2->set(extraAttribute.empty() ? trans("none") : extraAttribute);
    des3->set(skillLevels.num() > 0 ? trans("medal_quality_add_level", skillLevels) : trans("none"));
  }
};

struct MedalRuleView : View {
  Ui<peak::PeakBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names{"baseDesc", "qualityDesc", "breakDesc"}};
  Ui<Text> title{this, "title"}, content{this, "content"};
  Ui<Node> grades{this, "grades"};
};

struct MedalRuleCtrl : CtrlOf<MedalRuleView> {
  void init() override {
    view->menu->bindMenuItems([this](const Value& tab) { showTab(tab.text()); });
    std::vector<Value> rows;
    for (int grade = 1; tables().row("Medal", grade * idsPerGrade + 1).isRecord(); ++grade)
      rows.push_back(tables().row("Medal", grade * idsPerGrade + 1));
    refill<GradeRow>(*view->grades, rows);
  }
  void refresh() override { showTab("baseDesc"); }

  void showTab(const std::string& tab) {
    view->menu->selectMenuItem(tab);
    view->title->set(trans("medal_" + tab + "_title"));
    view->content->set(trans("medal_" + tab + "_content"));
    view->content->show(tab != "qualityDesc");
    view->grades->show(tab == "qualityDesc");
  }
};

SCREEN(MedalRules, MedalRuleCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalRule.prefab");

// ---- All blessings ----

struct BlessingRow : View {
  Ui<Image> icon{this, "icon"};
  Ui<Text> name{this, "name"}, desc{this, "desc"};

  void initView(const Value& skill) {
    icon->sprite = getSkillIcon(skill["picIndex"]);
    name->set(skill["skillName"]);
    desc->set(skill["desc"]);
  }
};

struct MedalMenuView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Node> blessings{this, "blessings"};
};

struct MedalMenuCtrl : CtrlOf<MedalMenuView> {
  void refresh() override {
    std::vector<Value> skills;
    for (const auto& [sid, skill] : tables()["Skills"].entries())
      if (skill["isMedalSkill"].num() == 1) skills.push_back(skill);
    refill<BlessingRow>(*view->blessings, skills);
  }
};

SCREEN(Blessings, MedalMenuCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/BenedictionMenu.prefab");

LABELS({"MedalRule/des", "attribute"}, {"MedalRule/des2", "extra #"}, {"MedalRule/des3", "skill #"},
       {"MedalRule/grades", ""}, {"MedalRule/txtPp", hiddenLabel}, {"BenedictionMenu", "blessings"},
       {"menu/baseDesc", "about badges"}, {"menu/breakDesc", "broken badges"},
       {"menu/qualityDesc", "grades"});

}  // namespace
}  // namespace club::medals
