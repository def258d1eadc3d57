// The lucky wheel: each spin wins a prize.
#include "core/Format.h"
#include "features/activities/Page.h"
#include "features/wheel/Coupons.h"
#include "features/wheel/Ring.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/pay/Affordable.h"
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club::wheel {
namespace {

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
  TaskHandle chase_;

  LuckyWheel wheel() const { return {activity().record["luckWheel"]}; }

  void init() override {
    view->ring->initView(wheel().prizes());
    view->btnStartWheel->onClick([this] {
      if (!chase_.running()) run(turn());
    });
    view->btnDiscountStore->onClick([] { go(CouponStore); });
    view->btnTips->onClick([] { dialogs().showDialog<RulesView>({.touchClose = false}); });
  }
  void refresh() override {
    showDescriptionAndPeriod(formatTimestampNoYear);
    view->txtRestTimes->set(trans("luckyWheel_remainTimes", wheel().turns()));
  }
  void onEnterScene() override {
    whileShown.on(VIPLevelUpInVIPPage, [](int) { activities::reload(); });
  }

  // Grants the prize even if the player leaves the tab.
  Task<> turn() {
    if (wheel().turns() <= 0) co_return tellWhereMoreAre();
    const Deferred<Drawn> drawn;
    chase_ = whileShown.run(view->ring->chase(drawn));
    const Reply won = co_await req::luckWheelDial();
    drawn.give(won.success ? Drawn{static_cast<size_t>(won.val["wheelIndex"].toint() - 1)} : Drawn());
    if (!won.success) co_return;
    const Value prize = won.val["contents"];
    LevelNoticePause notices;
    grant(prize);
    wheel().take(won.val);
    while (chase_.running()) co_await nextFrame();
    showReward(prize, {.granted = true});
  }

  static void tellWhereMoreAre() {
    if (nextVipLevelWithMore("wheelTurns") == 0)
      showAlertPop("tips", "luckyWheel_timesZeroTips");
    else
      showBox({.title = "tips",
               .content = "luckyWheel_VIPUpTips",
               .button1Text = "charge",
               .button2Text = "cancel",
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
