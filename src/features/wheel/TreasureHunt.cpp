// The treasure hunt: the player pays diamonds for one or five random prizes. Draws also unlock chests.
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
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "tessel/Popups.h"

namespace club::wheel {
namespace {

struct Draw {
  const char *kind, *price;
  int count;
};
constexpr Draw one{"oneGacha", "oneGachaPrice", 1}, five{"fiveGacha", "fiveGachaPrice", 5};

REPORTS({req::snatchGacha.path, [](const Reply& drawn) {
           reportCost(drawn.val["cost"], "1", {.phylum = "activity", .classfield = "luckyWheel"});
         }});

struct TreasureHuntView : activities::PageView {
  Ui<Ring> ring{this, "wheelItems"};
  Ui<VmButton> btnOne{this, "btnOneIndiana"}, btnMore{this, "btnMoreIndiana"}, btnTips{this, "btnTips"};
  Ui<Text> oneBuyText{btnOne, "oneBuyText"}, moreBuyText{btnMore, "moreBuyText"};
  Ui<Price> oneBuyCost{btnOne, "oneBuyCost"}, moreBuyCost{btnMore, "moreBuyCost"};
  Ui<activities::ChestStrip> chests{this, "pointScroll"};
  Ui<Text> openCount{this, "openCount"};
};

class TreasureHuntCtrl : public activities::PageOf<TreasureHuntView> {
  TaskHandle chase_;

  std::vector<Value::Entry> slots() const {
    std::vector<Value::Entry> all;
    for (const auto& entry : activity().record["gacha"].entries()) all.push_back(entry);
    std::ranges::stable_sort(all, {},
                             [](const Value::Entry& entry) { return Value(entry.key.text()).num(); });
    return all;
  }
  Drawn placesOf(const Value& ids) const {
    const auto all = slots();
    Drawn places;
    for (const Value& id : ids.items())
      places.push_back(static_cast<size_t>(
          std::ranges::find(all, id.text(), [](const Value::Entry& entry) { return entry.key.text(); }) -
          all.begin()));
    return places;
  }

  void init() override {
    std::vector<Value> prizes;
    for (const auto& [id, slot] : slots()) prizes.push_back(slot["contents"]);
    view->ring->initView(prizes);
    view->btnOne->onClick([this] { run(clickDraw(one)); });
    view->btnMore->onClick([this] { run(clickDraw(five)); });
    view->btnTips->onClick([] { showAlertPop("instruction", "indiana_tip_desc"); });
  }
  void refresh() override {
    showDescriptionAndPeriod(formatTimestampNoYear);
    const Value record = activity().record;
    view->oneBuyText->set(trans("indiana_buy", one.count));
    view->moreBuyText->set(trans("indiana_buy", five.count));
    view->oneBuyCost->set("x" + record[one.price].text());
    view->moreBuyCost->set("x" + record[five.price].text());
    view->openCount->set(record["gachaCount"].num());
    view->chests->initView(activity());
  }

  Task<> clickDraw(Draw draw) {
    if (chase_.running()) co_return;
    const Value price = activity().record[draw.price];
    if (PlayerInfoModel().getDiamond() < price.num()) {
      showToast("diamondNotEnough");
      co_return;
    }
    if (co_await confirmed("indiana_limited", trans("indiana_tip_content", price, draw.count)))
      co_await play(draw);
  }

  Task<> play(Draw draw) {
    const activities::Activity from = activity();
    const Deferred<Drawn> drawn;
    chase_ = whileShown.run(view->ring->chase(drawn));
    const Reply won = co_await req::snatchGacha(from.record["ID"], draw.kind);
    drawn.give(won.success ? placesOf(won.val["gachaRewardIDs"]) : Drawn());
    if (!won.success) co_return;
    LevelNoticePause notices;
    grant(won.val["gift"]);
    from.record.set("gachaCount", won.val["gachaCount"]);
    activities::unlockChests(from, won.val["gachaCount"].num());
    {
      const InputLock revealing{this};
      while (chase_.running()) co_await nextFrame();
    }
    showReward(won.val["gift"], {.granted = true});
  }
};
SCREEN(activities::pages::TreasureHunt, TreasureHuntCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/LuckyWheelEx/LuckyWheelExBoard.prefab");

LABELS({"wheelItems", "prizes"}, {"btnMoreIndiana", ""}, {"btnOneIndiana", ""},
       {"LuckyWheelExBoard", "treasure hunt"}, {"openCount", "draws made"});

ROLES({"LuckyWheelExBoard/btnOneIndiana", mainActionRole});

}  // namespace
}  // namespace club::wheel
