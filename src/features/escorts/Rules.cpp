// The rules of sponsor tours, and all sponsors with their rewards
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/escorts/Tours.h"
#include "game/AssetFinder.h"
#include "game/bars/InfoBar.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/refill.h"

namespace club::escorts {
namespace {

constexpr const char *overviewTab = "basic", *sponsorsTab = "sponsor", *rulesTab = "rule";

// The table `SponsorBaseReward` also contains the special rewards. Each reward has the count 1.
void showPay(Node& boxes, const Value& ids) {
  boxes.clearChildren();
  for (const auto& [id, count] : ids.entries())
    appendRewards(boxes, tables()["SponsorBaseReward"][id]["contents"], {.box = {.opensDetails = false}});
}

struct SponsorRow : View {
  Ui<Image> logoImg{this, "logoImg"};
  Ui<Text> nameTxt{this, "nameTxt"}, name1Txt{this, "name1Txt"}, sponsorDescTxt{this, "sponsorDescTxt"},
      normalDescTxt{this, "normalDescTxt"}, specialDescTxt{this, "specialDescTxt"},
      allDescTxt{this, "allDescTxt"};
  Ui<Node> normalRect{this, "normalRect"}, specialRect{this, "specialRect"}, noSpecial{this, "noSpecial"};

  void initView(const Value& sponsor) {
    nameTxt->set(trans("transport_lvl_sponsor", sponsor["quality"], sponsor["sponsorName"]));
    name1Txt->set(sponsor["sponsorName"]);
    logoImg->sprite = getSponsorIcon(sponsor["picIndex"]);
    sponsorDescTxt->set(sponsor["desc"]);
    normalDescTxt->set(sponsor["descBaseSteal"]);
    specialDescTxt->set(sponsor["descSpecialSteal"]);
    allDescTxt->set(sponsor["descNum"]);
    showPay(*normalRect, sponsor["baseReward"]);
    const bool hasSpecial = sponsor["specialReward"].isRecord();
    specialRect->show(hasSpecial);
    noSpecial->show(!hasSpecial);
    if (hasSpecial) showPay(*specialRect, sponsor["specialReward"]);
  }
};

struct RulesView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> menuGroup{this, "menuGroup", ButtonGroup::Names{overviewTab, sponsorsTab, rulesTab}};
  Ui<Node> descContent{this, "descContent"}, sponsorContent{this, "sponsorContent"},
      ruleContent{this, "ruleContent"};
  Ui<Text> descText{descContent, "descText"}, ruleText{ruleContent, "ruleText"};

  void showPage(const std::string& tab) {
    menuGroup->selectMenuItem(tab);
    descContent->show(tab == overviewTab);
    sponsorContent->show(tab == sponsorsTab);
    ruleContent->show(tab == rulesTab);
  }
};

struct RulesCtrl : CtrlOf<RulesView> {
  void init() override {
    view->descText->set(trans("transport_basic_content"));
    view->ruleText->set(trans("transport_rule_content"));
    for (const char* tab : {overviewTab, sponsorsTab, rulesTab})
      view->menuGroup->bindMenuItem(tab, [this, tab] { view->showPage(tab); });
    std::vector<Value> sponsors;
    for (const auto& [level, row] : tables()["SponsorUpgrade"].entries()) sponsors.push_back(row);
    std::ranges::stable_sort(sponsors, std::greater(), numericField("quality"));
    refill<SponsorRow>(*view->sponsorContent, sponsors);
  }
  void refresh() override { view->showPage(overviewTab); }
};
SCREEN(Rules, RulesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Transfort/TransportRule.prefab");

LABELS({"menuGroup/basic", "overview"}, {"TransportRuleCtrl", "rules"}, {"name1Txt", hiddenLabel},
       {"menuGroup/sponsor", "sponsors"}, {"sponsorContent", "sponsors"});

ICON_LABELS({"noSpecial", ""});  // `specialDescTxt` already says that there is no special reward

}  // namespace
}  // namespace club::escorts
