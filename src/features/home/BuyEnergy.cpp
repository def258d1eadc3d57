// Sells energy for diamonds, and shows the time until the player's energy is full again.
#include "core/Format.h"
#include "core/Lang.h"
#include "core/Scope.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Cost.h"
#include "game/pay/Price.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Shared.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "tessel/Dialogs.h"
#include "tessel/NewDay.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"
#include "tessel/control/Timer.h"
#include "tessel/dialog/DialogView.h"

namespace club::home {
namespace {

constexpr Endpoint getStrengthInfo{"user/getSPInfo"};
constexpr Endpoint buyStrength{"user/buySP"};

constexpr const char* privilege = "buyEnergy";

constexpr Event<Value> NextOffer{"UserStrength_NextOffer"};

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[buyStrength.path].push_back([](const Reply& reply) { sendSafely(NextOffer, reply.val["info"]); });
});

// In a cost, `sp` is the new balance.
COSTS({buyStrength.path, [](const Reply& reply) -> Value { return {{"sp", reply.val["sp"]["curr_num"]}}; }});

REPORTS({buyStrength.path, [](const Reply& reply) { reportDiamondCost(reply.val["cost"], "1"); }});

class BuyEnergyView : public DialogView {
 public:
  BuyEnergyView();
  void initView(const Value& offer);
  void followRecovery();
  void showActivity(bool isVisible) { activity->show(isVisible); }

 private:
  Ui<Text> countText{this, "countText"};
  Ui<Price> costDiamondText{this, "costDiamondText"};
  Ui<Text> allSpRecoverTime{this, "allSpRecoverTime"};
  Ui<Node> buttonArea{this, "buttonArea"}, vipButtonArea{this, "vipButtonArea"}, activity{this, "activity"};
  Ui<PricedButton> buyButton{buttonArea, "buyButton", *costDiamondText};
  Ui<Text> amount{buyButton, "amount"};
  Ui<BackButton> closeBtn{buttonArea, "closeBtn"}, cancleBtn{vipButtonArea, "cancleBtn"};
  Ui<VmButton> goVIPBtn{vipButtonArea, "goVIPBtn"}, jumpBtn{activity, "jumpBtn"};
  double price_ = 0, energy_ = 0;
  TaskHandle recovery_;
  Scope listeners_{this};

  Task<> buy();
  Task<> showRecoveryTime();
  Task<> reloadOffer();
};
REGISTER_VIEW(BuyEnergyView, "", "Assets/MorvaneRes/Game/UI/Common/User/BuyStrength.prefab");

BuyEnergyView::BuyEnergyView() {
  buyButton->onClick([this] { run(buy()); });
  goVIPBtn->onClick([this] {
    go(Recharge, "vip", nextVipLevelWithMore(privilege));
    close();
  });
  jumpBtn->onClick([] { go(Activities, "RewardDouble"); });
  listeners_.on(NewDay, [this] { run(reloadOffer()); });
  listeners_.on(NextOffer, [this](const Value& offer) { initView(offer); });
  listeners_.on(PlayerInfo, [this] {
    if (PlayerInfoModel().getEnergy() != energy_) followRecovery();
  });
}

void BuyEnergyView::initView(const Value& offer) {
  const int purchasesLeft = offer["totalCnt"].toint() - offer["cnt"].toint();
  const bool hasTopVipLevel = nextVipLevelWithMore(privilege) == 0;
  price_ = offer["cost"].num();
  amount->set(offer.has("brings") ? offer["brings"] : energyPerPurchase);
  // If no VIP level allows another purchase, the dialog stays the same, with a price of 0.
  if (purchasesLeft > 0 || !hasTopVipLevel)
    costDiamondText->setCount(price_, " x ");
  else
    costDiamondText->setCount(0);
  if (purchasesLeft > 0)
    countText->set(trans("today_buy", purchasesLeft, offer["totalCnt"]));
  else
    countText->set(trans("not_have_buy_strongth_times") + (hasTopVipLevel ? "" : "\n" + trans("vip_tip")));
  buyButton->acceptTouches(purchasesLeft > 0);
  buttonArea->show(purchasesLeft > 0 || hasTopVipLevel);
  vipButtonArea->show(!buttonArea->isShown());
}

void BuyEnergyView::followRecovery() {
  energy_ = PlayerInfoModel().getEnergy();
  allSpRecoverTime->hide();
  recovery_ = run(showRecoveryTime());
}

Task<> BuyEnergyView::showRecoveryTime() {
  const Reply recovery = co_await req::spRecover().asQuery();
  if (!recovery.success) co_return;
  const Value nextPointAt = endTimeAfter(recovery.val["next"]), fullAt = endTimeAfter(recovery.val["full"]);
  for (; secondsUntil(fullAt) > 0 && secondsUntil(nextPointAt) > 0; co_await nextFrame()) {
    allSpRecoverTime->set(
        trans("buyStrengthAllRecoverTime", formatTimeClock(secondsUntil(fullAt), secondsPerHour)));
    allSpRecoverTime->show();
  }
}

Task<> BuyEnergyView::buy() {
  if (!co_await requireBalance(price_) || !co_await confirmExpenseAgainIfRequired("tips", "buy_sp"))
    co_return;
  const double oldEnergy = PlayerInfoModel().getEnergy();
  const Reply reply = co_await club::buy(buyStrength());
  if (!reply.success) co_return;
  showToast(trans("strength_successTips", PlayerInfoModel().getEnergy() - oldEnergy));
}

Task<> BuyEnergyView::reloadOffer() {
  const Reply offer = co_await getStrengthInfo().asQuery();
  if (!offer.success) co_return;
  initView(offer.val);
  followRecovery();
}

Task<> sellEnergy(bool hidesEvent) {
  const auto oldTop = dialogs().topDialog();
  const Reply offer = co_await getStrengthInfo().asQuery();
  const auto top = dialogs().topDialog();
  if (!offer.success || (top && top != oldTop)) co_return;  // another dialog has opened meanwhile
  const auto dialog = dialogs().showDialog<BuyEnergyView>();
  if (!dialog) co_return;
  dialog->showActivity(offer.val["rewardActivity"].isTruthy() && !hidesEvent);
  dialog->initView(offer.val);
  dialog->followRecovery();
}
ROUTE(BuyEnergy, sellEnergy);

LABELS({"BuyStrength/jumpBtn", "energy event"}, {"goVIPBtn", "VIP levels"}, {"BuyStrength/buyButton", "buy"},
       {"buyButton/amount", "# energy"}, {"BuyStrength", "buy energy"});

ROLES({"BuyStrength/buyButton", mainActionRole}, {"BuyStrength/costDiamondText", mainActionDetailRole});

}  // namespace
}  // namespace club::home
