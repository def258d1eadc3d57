// A dialog for placing a bet on a match, with the possible winnings
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/bets/Bets.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/Stepper.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"
#include "tessel/dialog/RulesDialog.h"

namespace club::bets {
namespace {

constexpr const char* rules = "Assets/MorvaneRes/Game/UI/Scene/Activties/Lottery/LotteryRuleBoard.prefab";
REGISTER_VIEW(RulesDialog, "", rules);

struct StakeView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> home{this, "home"}, guest{this, "guest"};
  Parts<Node> marks = addParts<Node>(*this, "result", resultCount);
  Ui<Text> limit{this, "limit"}, stake{this, "stake"}, total{this, "total"}, odds{this, "odds"},
      returns{this, "returns"};
  Ui<Stepper> units{this, "units"};
  Ui<VmButton> btnConfirm{this, "btnConfirm"}, helpButton{this, "helpButton"};
  Ui<TerminalOnlyText> cost{btnConfirm, "cost"};
};

struct StakeCtrl : CtrlOf<StakeView> {
  activities::Activity activity;
  Value matchId;
  int result = 0;

  void init() override {
    view->units->onChange = [this](int) { showStake(); };
    view->btnConfirm->onClick([this] { run(placeBet()); });
    view->helpButton->onClick([] { showRules(rules, trans("lottery_rules")); });
  }
  void refresh() override {
    std::tie(activity, matchId, result) = Stake.read(args);
    const double budget = std::min(PlayerInfoModel().getMoney(),
                                   maxStakePerMatch() - match().totalStakeInMillions() * stakeUnit);
    view->home->set(match().record["homeTeam"]);
    view->guest->set(match().record["guestTeam"]);
    for (int i = 1; i <= resultCount; ++i) view->marks[i - 1]->show(i == result);
    view->limit->set(trans("lottery_disclaimer_limit", formatIntWithUnits(maxStakePerMatch())));
    view->units->setRange(0, std::max(0, static_cast<int>(std::floor(budget / stakeUnit))));
    view->units->set(0);
    showStake();
  }

  Match match() const {
    for (const Match& candidate : matchesOf(activity))
      if (candidate.id().text() == matchId.text()) return candidate;
    return {};
  }

  void showStake() {
    const int units = view->units->number();
    const double odds = match().odds(result),
                 total = tenThousandsPerMillion * (units + match().stake(result));
    view->stake->set(tenThousandsPerMillion * units);
    view->cost->set(trans("betting_amount", tenThousandsPerMillion * units));
    view->total->set(trans("betting_amount", total));
    view->odds->set(oddsText(odds));
    view->returns->set(trans("betting_amount", total * odds));
    view->btnConfirm->acceptTouches(units > 0);
  }

  Task<> placeBet() {
    const Reply reply = co_await lotteryStake(matchId, view->units->number(), result);
    if (!reply.success) co_return;
    if (const Value newRecord = reply.val[matchId.text()]; newRecord.isRecord())
      replaceContent(match().record, newRecord);
    sendSafely(activities::Changed);
    showToast("betting_success");
    view->close();
  }
};
SCREEN(Stake, StakeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Activties/Lottery/LotteryBetting.prefab");

LABELS({"LotteryBetting", "your bet"}, {"LotteryBetting/guest", "v #"}, {"LotteryRuleBoard", "betting rules"},
       {"LotteryBetting/stake", hiddenLabel}, {"LotteryBetting/units", "bets of 1,000K each"},
       {"LotteryBetting/total", "total stake #"}, {"LotteryBetting/returns", "possible winnings #"},
       {"LotteryBetting/btnConfirm", "place a bet"}, {"btnConfirm/cost", "of # money"});

ROLES({"LotteryBetting/btnConfirm", irreversibleRole});

}  // namespace
}  // namespace club::bets
