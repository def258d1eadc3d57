// The lucky wheel: each spin wins a prize.
#include "core/Format.h"
#include "features/activities/Page.h"
#include "features/wheel/LuckyWheel.h"
#include "features/wheel/Ring.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/dialog/DialogView.h"

namespace club::wheel {
namespace {

constexpr Endpoint luckWheelDial{"luckWheel/dial"};

struct RulesView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"}, btnConfirm{this, "btnConfirm"};
  Ui<Text> rules{this, "rules"};
  RulesView() { rules->set(trans("luckyWheel_rules")); }
};
REGISTER_VIEW(RulesView, "",
              "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheel/LuckyWheelDescBoard.prefab");

struct WheelView : activities::PageView {
  Ui<Ring> ring{this, "wheelItems"};
  Ui<VmButton> btnStartWheel{this, "btnStartWheel"}, btnDiscountStore{this, "btnDiscountStore"},
      btnTips{this, "btnTips"};
  Ui<Text> txtRestTimes{this, "txtRestTimes"};
};

class WheelCtrl : public activities::PageOf<WheelView> {
  TaskHandle spin_;

  LuckyWheel wheel() const { return {activity().record["luckWheel"]}; }

  void init() override {
    view->btnStartWheel->onClick([this] {
      if (!spin_.isRunning()) run(spin());
    });
    view->btnDiscountStore->onClick([] { go(CouponStore); });
    view->btnTips->onClick([] { dialogs().showDialog<RulesView>({.closesOnOutsideTouch = false}); });
  }
  void refresh() override {
    showDescriptionAndPeriod(formatTimestampNoYear);
    view->txtRestTimes->set(trans("luckyWheel_remainTimes", wheel().spinsLeft()));
  }
  void onEnterScene() override {
    view->ring->initView(wheel().prizes());  // leaving the page has interrupted any spin
    whileShown.on(VIPLevelUpInVIPPage, [](int) { activities::reload(); });
  }

  Task<> spin() {
    if (wheel().spinsLeft() <= 0) co_return explainHowToGetSpins();
    const Deferred<PrizeSlots> prizeSlots;
    spin_ = whileShown.run(view->ring->spin(prizeSlots));
    const Reply reply = co_await luckWheelDial();
    prizeSlots.give(reply.success ? PrizeSlots{static_cast<size_t>(reply.val["wheelIndex"].toint() - 1)}
                                  : PrizeSlots());
    if (!reply.success) co_return;
    const Value prize = reply.val["contents"];
    LevelNoticePause notices;
    grant(prize);
    wheel().update(reply.val);
    while (spin_.isRunning()) co_await nextFrame();
    showReward(prize, {.isGranted = true});
  }

  static void explainHowToGetSpins() {
    if (nextVipLevelWithMore("wheelTurns") == 0)
      showAlertPop("tips", "luckyWheel_timesZeroTips");
    else
      showBox({.title = "tips",
               .content = "luckyWheel_VIPUpTips",
               .button1Text = "charge",
               .button2Text = "cancel",
               .cancelButton = 2,
               .onButton1Clicked = [] { go(Recharge); }},
              {.mode = DialogMode::Overlay});
  }
};
SCREEN(activities::pages::LuckyWheel, WheelCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheel/LuckyWheelBoard.prefab");

LABELS({"btnDiscountStore", "coupon store"}, {"btnStartWheel", "spin the wheel"},
       {"LuckyWheelBoard", "lucky wheel"});

ROLES({"LuckyWheelBoard/btnStartWheel", mainActionRole});

}  // namespace
}  // namespace club::wheel
