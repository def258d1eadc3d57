// The treasure hunt, where the player buys random prizes with diamonds
#include <algorithm>

#include "core/Format.h"
#include "features/activities/Chests.h"
#include "features/activities/Page.h"
#include "features/wheel/Ring.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/pay/Price.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"

namespace club::wheel {
namespace {

constexpr Endpoint snatchGacha{"snatch/gacha", "periodId", "gachaType"};

struct Draw {
  const char *kind, *priceField;
  int count;
};
constexpr Draw singleDraw{"oneGacha", "oneGachaPrice", 1}, fiveDraws{"fiveGacha", "fiveGachaPrice", 5};

REPORTS({snatchGacha.path, [](const Reply& reply) {
           reportDiamondCost(reply.val["cost"], "1", {.phylum = "activity", .classfield = "luckyWheel"});
         }});

struct TreasureHuntView : activities::PageView {
  Ui<Ring> ring{this, "wheelItems"};
  Ui<VmButton> btnOne{this, "btnOneIndiana"}, btnMore{this, "btnMoreIndiana"}, btnTips{this, "btnTips"};
  Ui<Text> oneBuyText{btnOne, "oneBuyText"}, moreBuyText{btnMore, "moreBuyText"};
  Ui<AskedPrice> oneBuyCost{btnOne, "oneBuyCost"}, moreBuyCost{btnMore, "moreBuyCost"};
  Ui<activities::ChestStrip> chests{this, "pointScroll"};
  Ui<Text> openCount{this, "openCount"};
};

class TreasureHuntCtrl : public activities::PageOf<TreasureHuntView> {
  TaskHandle spin_;

  std::vector<Value::Entry> slots() const {
    std::vector<Value::Entry> all;
    for (const auto& entry : activity().record["gacha"].entries()) all.push_back(entry);
    std::ranges::stable_sort(all, {},
                             [](const Value::Entry& entry) { return Value(entry.key.text()).num(); });
    return all;
  }
  PrizeSlots slotsOf(const Value& ids) const {
    const auto all = slots();
    PrizeSlots prizeSlots;
    for (const Value& id : ids.items())
      prizeSlots.push_back(static_cast<size_t>(
          std::ranges::find(all, id.text(), [](const Value::Entry& entry) { return entry.key.text(); }) -
          all.begin()));
    return prizeSlots;
  }

  void init() override {
    std::vector<Value> prizes;
    for (const auto& [id, slot] : slots()) prizes.push_back(slot["contents"]);
    view->ring->initView(prizes);
    view->btnOne->onClick([this] { run(clickDraw(singleDraw)); });
    view->btnMore->onClick([this] { run(clickDraw(fiveDraws)); });
    view->btnTips->onClick([] { showAlertPop("instruction", "indiana_tip_desc"); });
  }
  void refresh() override {
    showDescriptionAndPeriod(formatTimestampNoYear);
    const Value record = activity().record;
    view->oneBuyText->set(trans("indiana_buy", singleDraw.count));
    view->moreBuyText->set(trans("indiana_buy", fiveDraws.count));
    view->oneBuyCost->setCount(record[singleDraw.priceField]);
    view->moreBuyCost->setCount(record[fiveDraws.priceField]);
    view->openCount->set(record["gachaCount"].num());
    view->chests->initView(activity());
  }

  Task<> clickDraw(Draw draw) {
    if (spin_.isRunning()) co_return;
    const Value price = activity().record[draw.priceField];
    if (PlayerInfoModel().getDiamond() < price.num()) {
      showToast("diamondNotEnough");
      co_return;
    }
    if (co_await askToConfirm("indiana_limited", trans("indiana_tip_content", price, draw.count)))
      co_await play(draw);
  }

  Task<> play(Draw draw) {
    const activities::Activity hunt = activity();
    const Deferred<PrizeSlots> prizeSlots;
    spin_ = whileShown.run(view->ring->spin(prizeSlots));
    const Reply reply = co_await snatchGacha(hunt.record["ID"], draw.kind);
    prizeSlots.give(reply.success ? slotsOf(reply.val["gachaRewardIDs"]) : PrizeSlots());
    if (!reply.success) co_return;
    LevelNoticePause notices;
    grant(reply.val["gift"]);
    hunt.record.set("gachaCount", reply.val["gachaCount"]);
    activities::unlockChests(hunt, reply.val["gachaCount"].num());
    {
      const ClickLock revealing{this};
      while (spin_.isRunning()) co_await nextFrame();
    }
    showReward(reply.val["gift"], {.isGranted = true});
  }
};
SCREEN(activities::pages::TreasureHunt, TreasureHuntCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheelEx/LuckyWheelExBoard.prefab");

LABELS({"wheelItems", "prizes"}, {"btnMoreIndiana", ""}, {"btnOneIndiana", ""},
       {"LuckyWheelExBoard", "treasure hunt"}, {"openCount", "draws made"});

ROLES({"LuckyWheelExBoard/btnOneIndiana", mainActionRole});

}  // namespace
}  // namespace club::wheel
