#include "features/exchange/Exchange.h"

#include <algorithm>

#include "features/activities/Page.h"
#include "features/activities/RuleBoard.h"
#include "game/items/RewardRow.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "rules/TableConstants.h"
#include "tessel/control/ListView.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::exchange {

bool ExchangeOffer::isLimited() const { return record["limitType"].toint() != LimitType::Unlimited; }

bool ExchangeOffer::canExchange() const {
  if (isLimited() && exchangesLeft() <= 0) return false;
  for (const auto& [id, needed] : record["exchangeContent"].entries())
    if (ownedCount(id) < needed.num()) return false;
  return true;
}

namespace {

constexpr Color possibleColor = rgb(145, 125, 86), impossibleColor = rgb(125, 125, 125);

const char* limitTextKey(const ExchangeOffer& offer) {
  return offer.record["limitType"] == LimitType::LimitedPerDay ? "newYearExchange_property_day_buyLimit"
                                                               : "newYearExchange_property_buyLimit";
}

GameItem eventItem(const Value& id, const Value& num) {
  return GameItem::offered("exchangeItem", {{"id", id}, {"num", num}});
}

// ---- An offer ----

struct NeedView : View {
  Ui<Node> plus{this, "plus"};
  Ui<ItemBox> item{this, "item"};
};

struct OfferRow : View {
  Ui<Text> limit{this, "limit"};
  Ui<Node> needs{this, "needs"}, gift{this, "gift"};
  Ui<VmButton> btnExchange{this, "btnExchange"};
  Ui<Text> label{btnExchange, "label"};
  Ui<Node> glow{btnExchange, "glow"};

  void initView(const ExchangeOffer& offer) {
    const bool isPossible = offer.canExchange();
    limit->set(offer.isLimited()
                   ? trans(limitTextKey(offer), offer.exchangesLeft(), offer.record["limitAmount"])
                   : "");
    showNeeds(offer.record["exchangeContent"]);
    showRewards(*gift, offer.record["outContent"]);
    btnExchange->acceptTouches(isPossible);
    glow->show(isPossible);
    label->color = isPossible ? possibleColor : impossibleColor;
  }

 private:
  void showNeeds(const Value& all) {
    needs->clearChildren();
    bool isFirst = true;
    for (const auto& [id, num] : all.entries()) {
      if (num.num() <= 0) continue;  // an empty slot
      const auto need = addPart<NeedView>(*needs, id.text());
      need->plus->show(!isFirst);
      need->item->initView(eventItem(id, num));
      isFirst = false;
    }
  }
};

// ---- The page ----

struct OwnedItem : View {
  Ui<ItemBox> item{this, "item"};
  Ui<Text> count{this, "count"};
};

struct ExchangeView : activities::PageView {
  Ui<Text> activityName{this, "activityName"};
  Ui<VmButton> btnHelp{this, "btnHelp"};
  Ui<Node> owned{this, "owned"};
  Ui<ListView<OfferRow, ExchangeOffer>> offers{this, "offers",
                                               ListLayout{.view = {760, 380}, .cell = {760, 120}}};

  void showOwned(const Value& items) {
    owned->clearChildren();
    for (const auto& [id, num] : items.entries()) {
      const auto item = addPart<OwnedItem>(*owned, id.text());
      item->item->initView(eventItem(id, 1), {.showsCount = false});
      item->count->setCount(num, "X");
    }
  }
};

struct ExchangeCtrl : activities::PageOf<ExchangeView> {
  TaskHandle exchangeTask;

  void init() override {
    view->btnHelp->onClick([] { activities::showRules("newYearExchange_help"); });
    view->offers->fill = [this](OfferRow& row, const ExchangeOffer& offer) {
      row.btnExchange->onClick([this, id = offer.record["exchangeId"]] {
        if (!exchangeTask.isRunning()) exchangeTask = run(makeExchange(id));
      });
    };
  }
  void refresh() override {
    showDescriptionAndPeriod();
    view->activityName->set(activity().record["name"]);
  }
  void onEnterScene() override { whileShown.run(load()); }
  void onNewDay() override { whileShown.run(load()); }

  Task<> load() {
    const Value id = activity().record["ID"];
    const Reply reply = co_await activityWorldBossExchangeInfo(id);
    if (!reply.success) co_return;
    std::vector<ExchangeOffer> offers;
    for (const Value& offer : reply.val["exchangeItem"].items())
      if (offer["id"].num() == id.num()) offers.push_back({offer, reply.val["exchange"]});
    std::ranges::stable_sort(offers, {},
                             [](const ExchangeOffer& offer) { return offer.record["exchangeId"].num(); });
    view->showOwned(reply.val["exchange"]["item"]);
    view->offers->replace(offers);
  }

  Task<> makeExchange(Value id) {
    if ((co_await buy(activityWorldBossExchange(id))).success) co_await load();
  }
};
SCREEN(activities::pages::Exchange, ExchangeCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/NewYearExchangeBoard.prefab");

LABELS({"NewYearExchangeBoard", ""}, {"NewYearExchangeBoard/activityName", hiddenLabel},
       {"NewYearExchangeBoard/offers", "gifts, and what they cost"});

// An object has only one role, so the button's caption marks the main action.
ROLES({"NewYearExchangeBoard/btnExchange", irreversibleRole}, {"NewYearExchangeBoard/label", mainActionRole});

ICON_LABELS({"NewYearExchangeBoard/plus", ""}, {"NewYearExchangeBoard/glow", ""});

}  // namespace
}  // namespace club::exchange
