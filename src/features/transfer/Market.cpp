// The transfer market, where the player signs footballers for money and refreshes the offers
#include <algorithm>

#include "core/Format.h"
#include "core/GameRules.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardFace.h"
#include "game/card/OfferMark.h"
#include "game/card/OfferSign.h"
#include "game/items/ShowReward.h"
#include "game/pay/Affordable.h"
#include "game/pay/Price.h"
#include "game/pay/RealMoney.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Store.h"
#include "host/Labels.h"
#include "host/ToldText.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ListView.h"
#include "tessel/control/ScreenTransitions.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey TransferInfo{"keyTransferInfo"};
}  // namespace club::stored

namespace club::transfer {
namespace {

constexpr size_t ordinarySlots = 6;  // each VIP level from 2 on unlocks another slot

inline constexpr Event<> Changed{"TransferMarketModel_UpdateCacheData"};

// ---- The server's record ----

struct TransferOffer {
  Value record;
  size_t place = 0;

  Value cid() const { return record["cid"]; }
  double price() const { return record["price"].num(); }
  bool isSigned() const { return record["sign"] == 1; }
};

struct Market {
  Value data = stored::TransferInfo.get();

  int freeLeft() const { return data["cnt"].toint(); }
  double paidLeft() const { return data["diamondRefreshMax"].num() - data["dCnt"].num(); }
  double price() const { return data["diamondRefreshCost"].num(); }
  Value nextFreeAt() const { return data["recovers"]; }
  bool waitsForFreeOne() const { return freeLeft() < maxFreeRefreshes && !nextFreeAt().isAbsent(); }
  std::vector<TransferOffer> offers() const {
    std::vector<TransferOffer> all;
    for (size_t index = 0; index < slots; ++index) all.push_back({data["cards"][index], index});
    return all;
  }
};

void takeMarket(const Reply& reply) {
  if (!reply.val["info"].isRecord()) return;
  const Value info = reply.val["info"].clone();
  info.set("recovers", retryTimeAfter(info["recoverTime"]));
  refill(stored::TransferInfo, info);
  announce(Changed);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  for (const char* path : {req::transferInfo.path, req::transferRefresh.path, req::transferSign.path})
    on.reply[path].push_back(takeMarket);
});

Value costIn(const Reply& reply, const char* currency) {
  const Value cost = reply.val["cost"];
  return cost["type"] == currency ? cost : Value();
}

// The request to buy contains only the slot, which may hold another footballer by now.
Task<bool> isStillThere(TransferOffer offer) {
  if (!(co_await req::transferInfo()).success) co_return false;
  const TransferOffer now = Market().offers()[offer.place];
  const bool isSame = now.cid() == offer.cid() && now.price() == offer.price();
  if (!isSame) showToast("transfer_offerEnded");
  co_return isSame;
}

// Start `sign` and `refreshOffers` with `launch`, so that they continue if the screen closes.
Task<> sign(TransferOffer offer) {
  if (!co_await isStillThere(offer)) co_return;
  const Reply bought = co_await req::transferSign(Value::list({offer.place}));
  if (!bought.success || bought.val.size() == 0) co_return;
  showReward(bought.val);
  announce(Changed);
}

Task<> refreshOffers() { co_await req::transferRefresh(); }

REPORTS({req::transferSign.path,
         [](const Reply& bought) {
           const Value cost = costIn(bought, "m");
           if (!cost.isRecord()) return;
           report("ConsumeMoney", "1", cost["num"]);
           natevt().trig(native::PelloryBISendCounterRes, "inflow", 6, cost["num"]);
         }},
        {req::transferRefresh.path, [](const Reply& others) {
           reportCost(costIn(others, "d"), "4", {.phylum = "transfer", .classfield = "refresh"});
         }});

// ---- An offer ----

struct Slot : View {
  Ui<VmButton> btnCard{this, "btnCard"}, btnBuy{this, "btnBuy"};
  Ui<PlayersCardItem> card{btnCard, "card"};
  Ui<Text> name{this, "name"};
  Ui<Price> moneyValue{this, "moneyValue", "m"};
  Ui<Node> signText{this, "signText"};
  Ui<OfferSign> sign{this, "sign"};
  Ui<Node> maskExLocked{this, "maskExLocked"};
  Ui<Text> extraLockText{maskExLocked, "extraLockText"}, extraLockDecs{maskExLocked, "extraLockDecs"};

  void initView(const TransferOffer& offer) {
    const bool isOpen = offer.record.isRecord();
    const int extra = static_cast<int>(offer.place + 1 - ordinarySlots);
    maskExLocked->show(!isOpen && extra > 0);
    for (Node* part : std::initializer_list<Node*>{&*btnCard, &*name, &*moneyValue}) part->show(isOpen);
    btnBuy->show(isOpen && !offer.isSigned());
    signText->show(isOpen && offer.isSigned());
    sign->initView(offer.record);
    if (!isOpen) return showLock(extra);
    const CardModel player = CardModel::catalogue(offer.cid());
    card->initView(player);
    card->isShowName(false);
    name->set(player.getName());
    moneyValue->set(formatNumWithUnit(offer.price()));
    btnCard->onClick([cid = offer.cid()] { go(CardDetail, Value::list({cid}), 0); });
  }

 private:
  void showLock(int extra) {
    extraLockText->set(trans("transferMarket_extraSlot", extra));
    extraLockDecs->set(trans("transferMarket_extraSlot_Desc", extra + 1));
  }
};

// ---- The screen ----

struct MarketView : View {
  Ui<ScreenTransitions> clips{this, "animator", "TransferMarketAccess", "TransferMarketLeave"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ListView<Slot, TransferOffer>> players{this, "players", Cells{.view = {1200, 560}, .cell = {240, 280}}};
  Ui<VmButton> btnRefresh{this, "btnRefresh"}, btnPlayerSet{this, "btnPlayerSet"};
  Ui<Node> freeRefreshText{btnRefresh, "freeRefreshText"};
  Ui<Price> refreshDiamondValue{btnRefresh, "refreshDiamondValue"};
  Ui<TerminalText> noRefreshLeft{btnRefresh, "none left today"};
  Ui<Text> freeRefreshTimesText{this, "freeRefreshTimesText"},
      paidRefreshTimesText{this, "paidRefreshTimesText"};  // time until the next free refresh
  Ui<ToldText> lockedSlots{this, "lockedSlots"};

  void initView(const Market& market) {
    players->replace(market.offers());
    freeRefreshText->show(market.freeLeft() > 0);
    refreshDiamondValue->show(market.freeLeft() <= 0 && market.paidLeft() > 0);
    noRefreshLeft->show(market.freeLeft() <= 0 && market.paidLeft() <= 0);
    refreshDiamondValue->set(trans("transferMarket_refreshDiamondCost", market.price()));
    freeRefreshTimesText->set(trans("transferMarket_freeRefreshTimes", market.freeLeft(), maxFreeRefreshes));
    paidRefreshTimesText->show(market.waitsForFreeOne());
    showLockedSlots(market.offers());
  }

 private:
  void showLockedSlots(const std::vector<TransferOffer>& offers) {
    const auto vipLevelOf = [](const TransferOffer& offer) { return offer.place + 2 - ordinarySlots; };
    const auto isLocked = [](const TransferOffer& offer) {
      return !offer.record.isRecord() && offer.place >= ordinarySlots;
    };
    const auto locked = std::ranges::find_if(offers, isLocked);
    lockedSlots->show(locked != offers.end());
    if (locked == offers.end()) return;
    const size_t first = vipLevelOf(*locked), last = vipLevelOf(offers.back());
    lockedSlots->set(first == last
                         ? format("VIP %zu unlocks one more player.", first)
                         : format("Each VIP level from %zu to %zu unlocks one more player.", first, last));
  }
};

struct MarketCtrl : CtrlOf<MarketView> {
  TaskHandle recovery;

  Task<> aheadRequest() override { co_await req::transferInfo(); }

  void init() override {
    view->players->fill = [this](Slot& slot, const TransferOffer& offer) {
      slot.btnBuy->onClick([this, offer] { run(clickBuy(offer)); });
    };
    view->btnRefresh->onClick([this] { run(clickRefresh()); });
    view->btnPlayerSet->onClick([] { go(Scouts); });
  }
  void onEnterScene() override {
    show();
    whileShown.on(Changed, [this] { show(); });
    whileShown.on(Charge_Success, [this] { onNewDay(); });
  }
  void onNewDay() override {
    whileShown.run([]() -> Task<> { co_await req::transferInfo(); });
  }

  void show() {
    const Market market;
    view->initView(market);
    recovery = market.waitsForFreeOne() ? whileShown.run(waitForFreeOne(market.nextFreeAt())) : TaskHandle();
  }

  Task<> waitForFreeOne(Value end) {
    co_await countDown(end, [this](double left) {
      view->paidRefreshTimesText->set(
          trans("transferMarket_paidRefreshTimesTips_2", formatTimeClock(left, secondsPerHour)));
    });
    whileShown.run(retryUntilSuccess(req::transferInfo));
  }

  Task<> clickBuy(TransferOffer offer) {
    if (PlayerInfoModel().getMoney() < offer.price()) {
      showBox({.title = "tips",
               .content = "transfer_market_euro",
               .button1Text = "goto",
               .onButton1Clicked = [] { go(Shop, "item"); },
               .type = DialogType::GeneralBox},
              {});
      co_return;
    }
    const std::string name = CardModel::catalogue(offer.cid()).getNameByEnglish(),
                      question = trans("transferMarket_buyPlayerMsg", formatNumWithUnit(offer.price()), name);
    if (co_await confirmed("transferMarket_buyPlayerTitle", question)) launch(sign(offer));
  }

  Task<> clickRefresh() {
    const std::vector<TransferOffer> offers = Market().offers();
    const bool isOneWanted = std::ranges::any_of(
        offers, [](const TransferOffer& offer) { return offerMark(offer.cid()) == OfferMark::Letter; });
    if (isOneWanted && !co_await confirmed("tips", "transferMarket_letter_1")) co_return;
    if (Market().freeLeft() > 0 || co_await wantsToPay()) launch(refreshOffers());
  }

  Task<bool> wantsToPay() {
    constexpr const char* title = "transferMarket_refreshPlayer";
    const Market market;
    if (market.paidLeft() <= 0) {
      if (!co_await offerVipUpgrade("transferRefreshes", "transfer_tip", title))
        co_await confirmed(title, "transfer_market_refresh_is_zero");
      co_return false;
    }
    const double price = market.price();
    co_return co_await confirmed(title, trans("transferMarket_refreshPlayerMsg", price)) &&
        co_await affordable(price);
  }
};
SCREEN(TransferMarket, MarketCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TransferMarket/TransferMarketCanvas.prefab");

LABELS({"btnPlayerSet", "possible players"}, {"freeRefreshTimesText", ""}, {"paidRefreshTimesText", ""},
       {"players/maskExLocked", hiddenLabel}, {"TransferMarketCtrl", "transfer market"});

ROLES({"players/btnBuy", mainActionRole});

ICON_LABELS({"freeRefreshText", "free"}, {"players/signText", "signed"});

}  // namespace
}  // namespace club::transfer
