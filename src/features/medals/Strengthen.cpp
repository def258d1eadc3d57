// Lets the player upgrade a badge or change its blessing.
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Medals.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/TableConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::medals {
namespace {

constexpr Dialog<Value(int upgradeCode, Value medal)> Operation{"ui/controllers/medal/MedalUpgradeCtrl"};
constexpr Dialog<void(int upgradeCode, Value medal)> Result{"ui/controllers/medal/MedalUpgradeBoardCtrl"};

// ---- The upgrades ----

struct Cost {
  const char* currency;
  double amount;
  const char* cannotPayText;
};

Value nextRow(const Medal& medal, const char* field) { return tables().row("Medal", medal.row()[field]); }

Cost upgradeCost(const Medal& medal) {
  const bool canGrow = nextRow(medal, "medalAdvanced").isRecord();
  // In the table, "1" stands for the currency "sd", and "2" for "bs".
  const Value amounts = canGrow ? medal.row()["medalAdvancedConsume"] : Value();
  if (amounts.has("2")) return {"bs", amounts["2"].num(), "medal_upgrade_fail2"};
  return {"sd", amounts["1"].num(), "medal_upgrade_fail1"};
}
Cost blessCost(const Medal& medal) {
  const bool canGrow = nextRow(medal, "medalBlessAdvanced").isRecord();
  return {"bs", canGrow ? medal.row()["medalbelssAdvamcedConsume"].num() : 0, "medal_upgrade_fail3"};
}
Cost changeCost(const Medal& medal) {
  return {"bs", medal.row()["medalbelssChangeConsume"].num(), "medal_upgrade_fail4"};
}

struct Upgrade {
  int code;
  const char* button;
  const char* nextIdField = "";         // "" if the badge keeps its id
  const char* blessingResultText = "";  // "" if the upgrade doesn't concern the blessing
  Cost (*cost)(const Medal&);
  Endpoint<1> request;

  bool isBlessing() const { return *blessingResultText; }
};
constexpr Upgrade upgrades[] = {{.code = MedalUpgrade::Quality,
                                 .button = "btnUpgrade",
                                 .nextIdField = "medalAdvanced",
                                 .cost = upgradeCost,
                                 .request = medalUpgrade},
                                {.code = MedalUpgrade::Blessing,
                                 .button = "btnBenedictionUpgrade",
                                 .nextIdField = "medalBlessAdvanced",
                                 .blessingResultText = "benediction_tip1",
                                 .cost = blessCost,
                                 .request = medalUpgradeBenediction},
                                {.code = MedalUpgrade::OtherBlessing,
                                 .button = "btnBenedictionReplace",
                                 .blessingResultText = "benediction_tip2",
                                 .cost = changeCost,
                                 .request = medalChangeBenediction}};

const Upgrade& upgradeWithCode(int code) {
  const auto* found = std::ranges::find(upgrades, code, &Upgrade::code);
  return found == std::end(upgrades) ? upgrades[0] : *found;
}

bool allows(const Medal& medal, const Upgrade& upgrade) {
  const Value codes = medal.row()["medalState"];
  return !medal.isBroken() && codes.isList() &&
         std::ranges::count(codes.elements(), upgrade.code, &Value::toint) > 0;
}

// ---- The page ----

struct StrengthenView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> buttons[3]{{this, upgrades[0].button}, {this, upgrades[1].button}, {this, upgrades[2].button}};
};

struct StrengthenCtrl : CtrlOf<StrengthenView> {
  Medal medal;

  void refresh() override {
    medal = {savedStateOr(MedalStrengthening.read(args))};
    showUpgrades();
  }
  Value stateToSave() override { return medal.record; }

  void showUpgrades() {
    for (size_t index = 0; index < std::size(upgrades); ++index) {
      const Upgrade& upgrade = upgrades[index];
      VmButton& button = *view->buttons[index];
      button.acceptTouches(allows(medal, upgrade));
      button.alpha = allows(medal, upgrade) ? 1 : 0.5;
      button.onClick([this, upgrade] { run(strengthen(upgrade)); });
    }
  }

  Task<> strengthen(Upgrade upgrade) {
    view->hide();
    const Value upgradedMedal = co_await ask(Operation, upgrade.code, medal.record);
    view->show();
    if (upgradedMedal.isAbsent()) co_return;
    medal = {upgradedMedal};
    showUpgrades();
    go(Result, upgrade.code, upgradedMedal);
  }
};

SCREEN(MedalStrengthening, StrengthenCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalStrengthinPage.prefab");

// ---- One of the upgrades ----

struct OperationView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<MedalView> current{this, "current"}, next{this, "next"};
  Ui<Text> currentTip{this, "currentTip"}, nextTip{this, "nextTip"};
  Ui<TerminalOnlyText> nextHint{this, "nextHint"};
  Ui<Image> costIcon{this, "costIcon"};
  Ui<Price> cost{this, "cost"};
  Ui<Text> owned{this, "owned"};
  Ui<PricedButton> btnConfirm{this, "btnConfirm", *cost};
};

struct OperationCtrl : CtrlOf<OperationView> {
  Medal medal;

  void init() override {
    view->btnConfirm->onClick([this] { run(strengthen()); });
  }
  void refresh() override {
    const auto [code, record] = Operation.read(args);
    const Upgrade& upgrade = upgradeWithCode(code);
    medal = {record};
    const Cost cost = upgrade.cost(medal);
    const Value next = *upgrade.nextIdField ? nextRow(medal, upgrade.nextIdField) : medal.row();
    const auto relevantLines = [&](const Lines& lines) {
      return upgrade.isBlessing() ? Lines{{{}, {}, {}, lines[3]}} : lines;  // the blessing is the last line
    };
    view->current->initView(medal, relevantLines(effectLines(medal)));
    view->next->show(next.isRecord());
    if (next.isRecord())
      view->next->initView(medalAfter(upgrade),
                           relevantLines(*upgrade.nextIdField ? upgradedEffectLines(medal, next) : Lines()));
    view->currentTip->set(upgrade.isBlessing() ? blessingText() : trans("medal_upgrade_risk"));
    view->nextTip->set(upgrade.isBlessing() ? tipAfter(upgrade, next) : "");
    view->nextHint->set(view->nextTip->text() == view->currentTip->text() ? "" : view->nextTip->text());
    view->cost->currency = cost.currency;
    view->costIcon->sprite = currencyIcon(cost.currency);
    view->cost->set(next.isRecord() ? Value(cost.amount) : Value());
    view->owned->set(balanceOf(cost.currency));
  }

  bool isBlessed() const { return medal.record["bless"].size() > 0; }
  std::string blessingText() const {
    return isBlessed() ? tables()["MedalSkill"][medal.first("bless").key.text()]["desc"].text()
                       : trans("no_benediction");
  }
  Medal medalAfter(const Upgrade& upgrade) const {
    return *upgrade.nextIdField ? medalFromCatalogue(medal.row()[upgrade.nextIdField]) : medal;
  }
  std::string tipAfter(const Upgrade& upgrade, const Value& next) const {
    if (!next.isRecord()) return "";
    if (!next.has("medalBlessAdvanced")) return trans("no_benediction");
    if (!*upgrade.nextIdField) return trans("replace_benediction");
    return isBlessed() ? blessingText() : trans("find_benediction");
  }

  Task<> strengthen() {
    const auto [code, record] = Operation.read(args);
    const Upgrade& upgrade = upgradeWithCode(code);
    const Cost cost = upgrade.cost(medal);
    if (balanceOf(cost.currency) < cost.amount) {
      showToast(cost.cannotPayText);
      co_return;
    }
    const Reply reply = co_await upgrade.request(medal.record["pmid"]);
    if (!reply.success) co_return;
    const Value card = reply.val["contents"]["card"];
    close(card.size() > 0 ? medalOnCard(card["pcid"], medal.record["position"])
                          : PlayerMedalsMapModel.getData(medal.record["pmid"]));
  }
};

SCREEN(Operation, OperationCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalUpgrade.prefab");

// ---- The result ----

struct ResultView : DialogView {
  Ui<BackButton> btnConfirm{this, "btnConfirm"};
  Ui<Node> success{this, "success"}, failure{this, "failure"};
  Ui<Text> title{this, "title"};
  Ui<MedalView> medal{this, "medal"};
};

struct ResultCtrl : CtrlOf<ResultView> {
  void refresh() override {
    const auto [code, record] = Result.read(args);
    const Medal medal{record};
    view->success->show(!medal.isBroken());
    view->failure->show(medal.isBroken());
    view->title->set(trans(upgradeWithCode(code).blessingResultText));
    view->medal->initView(medal);
  }
};

SCREEN(Result, ResultCtrl, "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalUpgradeBoard.prefab");

LABELS({"MedalUpgrade/nextTip", hiddenLabel}, {"MedalUpgrade/nextHint", ""},
       {"btnBenedictionReplace", "new blessing"}, {"btnBenedictionUpgrade", "bless"},
       {"MedalStrengthinPage", "upgrade badge"});

ICON_LABELS({"MedalUpgradeBoard/success", "The upgrade succeeded."},
            {"MedalUpgradeBoard/failure", "The upgrade failed and broke the badge."});

}  // namespace
}  // namespace club::medals
