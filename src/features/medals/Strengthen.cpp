// Upgrades a medal (which can break it), strengthens its blessing, or replaces the blessing.
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Medals.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/requests/Cards.h"
#include "host/Labels.h"
#include "host/ToldText.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::medals {
namespace {

inline constexpr Dialog<Value(int way, Value medal)> Operation{"ui/controllers/medal/MedalUpgradeCtrl"};
inline constexpr Dialog<void(int way, Value medal)> Result{"ui/controllers/medal/MedalUpgradeBoardCtrl"};

// ---- The ways ----

struct Price {
  const char* currency;
  double amount;
  const char* cannotPayText;
};

Value nextRow(const Medal& medal, const char* field) { return tables().row("Medal", medal.row()[field]); }

Price upgradePrice(const Medal& medal) {
  constexpr Price free{"sd", 0, "medal_upgrade_fail1"};
  if (!nextRow(medal, "medalAdvanced").isRecord()) return free;
  for (const auto& [kind, amount] : medal.row()["medalAdvancedConsume"].entries())
    return kind.text() == "2" ? Price{"bs", amount.num(), "medal_upgrade_fail2"}
                              : Price{"sd", amount.num(), "medal_upgrade_fail1"};
  return free;
}
Price blessPrice(const Medal& medal) {
  const bool canGrow = nextRow(medal, "medalBlessAdvanced").isRecord();
  return {"bs", canGrow ? medal.row()["medalbelssAdvamcedConsume"].num() : 0, "medal_upgrade_fail3"};
}
Price changePrice(const Medal& medal) {
  return {"bs", medal.row()["medalbelssChangeConsume"].num(), "medal_upgrade_fail4"};
}

struct Way {
  int code;  // a medal allows this way if its `medalState` contains the code
  const char* button;
  const char* next;  // field with the id of the medal's next table row; "" if the row stays the same
  Price (*price)(const Medal&);
  Request (*request)(const Value& pmid);
};
const Way ways[] = {{1, "btnUpgrade", "medalAdvanced", upgradePrice,
                     [](const Value& pmid) { return req::medalUpgrade(pmid); }},
                    {2, "btnBenedictionUpgrade", "medalBlessAdvanced", blessPrice,
                     [](const Value& pmid) { return req::medalUpgradeBenediction(pmid); }},
                    {3, "btnBenedictionReplace", "", changePrice,
                     [](const Value& pmid) { return req::medalChangeBenediction(pmid); }}};

const Way& wayOf(int code) {
  const auto* found = std::ranges::find(ways, code, &Way::code);
  return found == std::end(ways) ? ways[0] : *found;
}

bool allows(const Medal& medal, const Way& way) {
  const Value codes = medal.row()["medalState"];
  return !medal.isBroken() && codes.isList() &&
         std::ranges::count(codes.elements(), way.code, &Value::toint) > 0;
}

// ---- The page ----

struct StrengthenView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> buttons[3]{{this, ways[0].button}, {this, ways[1].button}, {this, ways[2].button}};
};

struct StrengthenCtrl : CtrlOf<StrengthenView> {
  Medal medal;

  void refresh() override {
    medal = {savedStateOr(MedalStrengthening.read(args))};
    showWays();
  }
  Value saveState() override { return medal.record; }

  void showWays() {
    for (size_t index = 0; index < std::size(ways); ++index) {
      const Way& way = ways[index];
      VmButton& button = *view->buttons[index];
      button.onPointEventHandle(allows(medal, way));
      button.alpha = allows(medal, way) ? 1 : 0.5;
      button.onClick([this, way] { run(strengthen(way)); });
    }
  }

  Task<> strengthen(Way way) {
    view->hide();
    const Value after = co_await ask(Operation, way.code, medal.record);
    view->show();
    if (after.isAbsent()) co_return;
    medal = {after};
    showWays();
    go(Result, way.code, after);
  }
};

SCREEN(MedalStrengthening, StrengthenCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Medal/Prefab/MedalStrengthinPage.prefab");

// ---- One of the ways ----

struct OperationView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<MedalView> current{this, "current"}, next{this, "next"};
  Ui<Text> currentTip{this, "currentTip"}, nextTip{this, "nextTip"};
  Ui<ToldText> nextHint{this, "nextHint"};
  Ui<Image> costIcon{this, "costIcon"};
  Ui<club::Price> cost{this, "cost"};
  Ui<Text> owned{this, "owned"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"};
};

struct OperationCtrl : CtrlOf<OperationView> {
  Medal medal;

  void init() override {
    view->btnConfirm->onClick([this] { run(strengthen()); });
  }
  void refresh() override {
    const auto [code, record] = Operation.read(args);
    const Way& way = wayOf(code);
    medal = {record};
    const Price price = way.price(medal);
    const Value next = *way.next ? nextRow(medal, way.next) : medal.row();
    const bool isBlessing = way.code > 1;
    const auto told = [&](const Lines& lines) { return isBlessing ? Lines{{{}, {}, {}, lines[3]}} : lines; };
    view->current->initView(medal, told(effectLines(medal)));
    view->next->show(next.isRecord());
    if (next.isRecord())
      view->next->initView(after(way), told(*way.next ? upgradedEffectLines(medal, next) : Lines()));
    view->currentTip->set(isBlessing ? effect() : trans("medal_upgrade_risk"));
    view->nextTip->set(isBlessing ? tipAfter(way, next) : "");
    view->nextHint->set(view->nextTip->text() == view->currentTip->text() ? "" : view->nextTip->text());
    view->costIcon->sprite = currencyIcon(price.currency);
    view->cost->set(next.isRecord() ? Value(price.amount) : Value());
    view->owned->set(balanceOf(price.currency));
  }

  bool isBlessed() const { return medal.record["bless"].size() > 0; }
  std::string effect() const {
    return isBlessed() ? tables()["MedalSkill"][medal.first("bless").key.text()]["desc"].text()
                       : trans("no_benediction");
  }
  Medal after(const Way& way) const { return *way.next ? medalFromCatalogue(medal.row()[way.next]) : medal; }
  // A medal can be blessed if its row has `medalBlessAdvanced`, even with the value 0.
  std::string tipAfter(const Way& way, const Value& next) const {
    if (!next.isRecord()) return "";
    if (!next.has("medalBlessAdvanced")) return trans("no_benediction");
    if (!*way.next) return trans("replace_benediction");
    return isBlessed() ? effect() : trans("find_benediction");
  }

  Task<> strengthen() {
    const auto [code, given] = Operation.read(args);
    const Way& way = wayOf(code);
    const Price price = way.price(medal);
    if (balanceOf(price.currency) < price.amount) {
      showToast(price.cannotPayText);
      co_return;
    }
    const Reply done = co_await way.request(medal.record["pmid"]);
    if (!done.success) co_return;
    const Value card = done.val["contents"]["card"];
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
    const auto [way, record] = Result.read(args);
    const Medal medal{record};
    view->success->show(!medal.isBroken());
    view->failure->show(medal.isBroken());
    view->title->set(way == 1 ? "" : trans(way == 2 ? "benediction_tip1" : "benediction_tip2"));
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
