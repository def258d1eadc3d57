// A plan that the player buys once to get rewards when the club reaches certain levels
#include <algorithm>

#include "core/Format.h"
#include "features/activities/Page.h"
#include "features/activities/RewardList.h"
#include "game/pay/Cost.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"

namespace club::activities {
namespace {

constexpr Endpoint activityBuyGrowthPlan{"activity/buyGrowthPlan", "type", "id"};

constexpr struct {
  std::string_view name;
  const char *offerKey, *shortageKey;
} currencies[] = {{"d", "activity_buyGrowth", "store_gacha_tip_1"},
                  {"bkd", "activity_buyGrowth_1", "store_gacha_tip_3"},
                  {"m", "activity_buyGrowth_2", "store_gacha_tip_2"}};

struct Plan : Activity {
  bool isBought() const { return record["isBuy"].isTruthy(); }
  double price() const { return firstRow()["diamond"].num(); }
  const auto& currency() const {
    const auto* found = std::ranges::find(currencies, firstRow()["currencyType"].text(),
                                          [](const auto& row) { return row.name; });
    return found == std::end(currencies) ? currencies[0] : *found;
  }
};

Task<> buy(Plan plan) {
  const std::string currency(plan.currency().name);
  const double price = plan.price();
  if (!co_await requireBalance(price, currency, plan.currency().shortageKey)) co_return;
  if (!co_await confirmExpenseAgainIfRequired("tips", "comfirm_tips")) co_return;
  const Reply reply = co_await activityBuyGrowthPlan(plan.kind(), plan.id());
  if (!reply.success) co_return;
  if (const Value newRecord = reply.val[std::to_string(plan.id())]; newRecord["type"] == plan.record["type"])
    updateActivity(newRecord);
}

// Looks up the cost, which the reply doesn't contain.
COSTS({activityBuyGrowthPlan.path, [](const Reply& reply) -> Value {
         for (const Activity& known : all())
           if (const Plan plan{known}; plan.kind() == reply.body["type"] && plan.id() == reply.body["id"])
             return {{"type", std::string(plan.currency().name)}, {"num", plan.price()}};
         return {};
       }});

struct GrowthPlanView : PageView {
  Ui<Text> titleTxt{this, "titleTxt"};
  Ui<RewardList> rewards{this, "rewards"};
  Ui<VmButton> goPayBtn{this, "goPayBtn"};
  Ui<Price> goPayBtnText{goPayBtn, "goPayBtnText"};
};

struct GrowthPlanCtrl : PageOf<GrowthPlanView> {
  void refresh() override {
    const Plan plan{activity()};
    showDescriptionAndTimeLeft(plan.isBought() ? "showRemainTime" : "remainTime");
    view->titleTxt->set(plan.record["title"]);
    view->goPayBtn->acceptTouches(!plan.isBought());
    view->goPayBtn->onClick([plan] { launch(buy(plan)); });
    view->goPayBtnText->set(plan.isBought()
                                ? trans("bought")
                                : trans(plan.currency().offerKey, formatIntWithComma(plan.price())));
    view->rewards->initView(plan);
  }
};
SCREEN(pages::GrowthPlan, GrowthPlanCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/Calendar/GrowthPlanBoard.prefab");

ICON_LABELS({"GrowthPlanBoard/notYet", "(locked)"});

LABELS({"GrowthPlanBoard", ""}, {"GrowthPlanBoard/goPayBtn", ""});

}  // namespace
}  // namespace club::activities
