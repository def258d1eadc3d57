// The transfer market, where the player signs footballers for money and refreshes the offers
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardFace.h"
#include "game/card/ReasonToBuy.h"
#include "game/card/ReasonToBuySign.h"
#include "game/items/ShowReward.h"
#include "game/pay/Price.h"
#include "game/pay/RealMoney.h"
#include "game/pay/RequireBalance.h"
#include "game/reports/CustomEvent.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ListView.h"
#include "tessel/control/ScreenTransitions.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey TransferInfo{"keyTransferInfo"};
}  // namespace club::stored

namespace club::transfer {
namespace {

constexpr Endpoint transferInfo{"transfer/info"};
constexpr Endpoint transferRefresh{"transfer/refresh"};
constexpr Endpoint transferSign{"transfer/sign", "pos"};

constexpr int ordinarySlots = 6;  // VIP levels from 2 on unlock one more each

constexpr Event<> Changed{"TransferMarketModel_UpdateCacheData"};

// ---- The server's record ----

struct TransferOffer {
  Value record;
  size_t slot = 0;

  Value cid() const { return record["cid"]; }
  double price() const { return record["price"].num(); }
  bool isSigned() const { return record["sign"] == 1; }

  // Returns a number above 0 if the slot needs a VIP level.
  int extraSlot() const { return static_cast<int>(slot) + 1 - ordinarySlots; }
  int requiredVipLevel() const { return extraSlot() + 1; }
  bool isLocked() const { return !record.isRecord() && extraSlot() > 0; }
};

struct Market {
  Value data = stored::TransferInfo.get();

  int freeRefreshesLeft() const { return data["cnt"].toint(); }
  double paidRefreshesLeft() const { return data["diamondRefreshMax"].num() - data["dCnt"].num(); }
  double refreshPrice() const { return data["diamondRefreshCost"].num(); }
  Value nextFreeRefreshAt() const { return data["nextFreeRefreshAt"]; }
  bool isWaitingForRefresh() const {
    return freeRefreshesLeft() < maxFreeRefreshes && !nextFreeRefreshAt().isAbsent();
  }
  std::vector<TransferOffer> offers() const {
    std::vector<TransferOffer> all;
    for (size_t index = 0; index < marketSlotCount; ++index) all.push_back({data["cards"][index], index});
    return all;
  }
};

void storeMarket(const Reply& reply) {
  if (!reply.val["info"].isRecord()) return;
  const Value info = reply.val["info"].clone();
  info.set("nextFreeRefreshAt", refreshTimeAfter(info["recoverTime"]));
  replaceContent(stored::TransferInfo, info);
  sendSafely(Changed);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  for (const char* path : {transferInfo.path, transferRefresh.path, transferSign.path})
    on.reply[path].push_back(storeMarket);
});

Value costIn(const Reply& reply, const char* currency) {
  const Value cost = reply.val["cost"];
  return cost["type"] == currency ? cost : Value();
}

// The offers may have changed since they were shown.
Task<bool> isStillThere(TransferOffer offer) {
  if (!(co_await transferInfo()).success) co_return false;
  const TransferOffer current = Market().offers()[offer.slot];
  const bool isSame = current.cid() == offer.cid() && current.price() == offer.price();
  if (!isSame) showToast("transfer_offerEnded");
  co_return isSame;
}

// Start this task with `launch`, so that the player gets the card even if the screen closes.
Task<> sign(TransferOffer offer) {
  if (!co_await isStillThere(offer)) co_return;
  const Reply reply = co_await transferSign(Value::list({offer.slot}));
  if (!reply.success || reply.val.size() == 0) co_return;
  showReward(reply.val);
  sendSafely(Changed);  // the new card may change the reasons to buy the others
}

Task<> refreshOffers() { co_await transferRefresh(); }

REPORTS({transferSign.path,
         [](const Reply& reply) {
           const Value cost = costIn(reply, "m");
           if (!cost.isRecord()) return;
           report("ConsumeMoney", "1", cost["num"]);
           // Intended: the publisher's statistics expect this cost as "inflow".
           natevt().trig(native::PelloryBISendCounterRes, "inflow", 6, cost["num"]);
         }},
        {transferRefresh.path, [](const Reply& reply) {
           reportDiamondCost(costIn(reply, "d"), "4", {.phylum = "transfer", .classfield = "refresh"});
         }});

// ---- An offer ----

struct Slot : View {
  Ui<VmButton> btnCard{this, "btnCard"};
  Ui<PlayersCardItem> card{btnCard, "card"};
  Ui<CardName> name{this, "name"};
  Ui<AskedPrice> moneyValue{this, "moneyValue", "m"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *moneyValue};
  Ui<Node> signText{this, "signText"};
  Ui<ReasonToBuySign> sign{this, "sign"};
  Ui<Node> maskExLocked{this, "maskExLocked"};
  Ui<Text> extraLockText{maskExLocked, "extraLockText"}, extraLockDecs{maskExLocked, "extraLockDecs"};

  void initView(const TransferOffer& offer) {
    const bool isOpen = offer.record.isRecord();
    maskExLocked->show(offer.isLocked());
    btnCard->show(isOpen);
    name->show(isOpen);
    moneyValue->show(isOpen);
    btnBuy->show(isOpen && !offer.isSigned());
    signText->show(isOpen && offer.isSigned());
    sign->initView(offer.record);
    extraLockText->set(trans("transferMarket_extraSlot", offer.extraSlot()));
    extraLockDecs->set(trans("transferMarket_extraSlot_Desc", offer.requiredVipLevel()));
    if (!isOpen) return;
    const CardModel player = CardModel::fromCatalogue(offer.cid());
    card->initView(player);
    card->showName(false);
    name->set(player.getName());
    moneyValue->set(formatNumWithUnit(offer.price()));
    btnCard->onClick([cid = offer.cid()] { go(CardDetail, Value::list({cid}), 0); });
  }
};

// ---- The screen ----

struct MarketView : View {
  Ui<ScreenTransitions> clips{this, "animator", "TransferMarketAccess", "TransferMarketLeave"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ListView<Slot, TransferOffer>> players{this, "players",
                                            ListLayout{.view = {1200, 560}, .cell = {240, 280}}};
  Ui<VmButton> btnRefresh{this, "btnRefresh"}, btnPlayerSet{this, "btnPlayerSet"};
  Ui<Node> freeRefreshText{btnRefresh, "freeRefreshText"};
  Ui<AskedPrice> refreshDiamondValue{btnRefresh, "refreshDiamondValue"};
  Ui<TerminalLabel> noRefreshLeft{btnRefresh, "(none left now)"};
  Ui<Text> freeRefreshTimesText{this, "freeRefreshTimesText"},
      paidRefreshTimesText{this, "paidRefreshTimesText"};  // time until the next free refresh
  Ui<TerminalOnlyText> lockedSlots{this, "lockedSlots"};

  void initView(const Market& market) {
    players->replace(market.offers());
    freeRefreshText->show(market.freeRefreshesLeft() > 0);
    refreshDiamondValue->show(market.freeRefreshesLeft() <= 0 && market.paidRefreshesLeft() > 0);
    noRefreshLeft->show(market.freeRefreshesLeft() <= 0 && market.paidRefreshesLeft() <= 0);
    refreshDiamondValue->set(trans("transferMarket_refreshDiamondCost", market.refreshPrice()));
    freeRefreshTimesText->set(
        trans("transferMarket_freeRefreshTimes", market.freeRefreshesLeft(), maxFreeRefreshes));
    paidRefreshTimesText->show(market.isWaitingForRefresh());
    showLockedSlots(market.offers());
  }

 private:
  void showLockedSlots(const std::vector<TransferOffer>& offers) {
    const auto firstLocked = std::ranges::find_if(offers, &TransferOffer::isLocked);
    lockedSlots->show(firstLocked != offers.end());
    if (firstLocked == offers.end()) return;
    const int firstLevel = firstLocked->requiredVipLevel(), lastLevel = offers.back().requiredVipLevel();
    lockedSlots->set(firstLevel == lastLevel ? trans("transferMarket_lockedSlot", firstLevel)
                                             : trans("transferMarket_lockedSlots", firstLevel, lastLevel));
  }
};

struct MarketCtrl : CtrlOf<MarketView> {
  TaskHandle countdown;

  Task<> requestData() override { co_await transferInfo(); }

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
    whileShown.on(Charge_Success, [this] { reload(); });
  }
  void onNewDay() override { reload(); }
  void reload() {
    whileShown.run([]() -> Task<> { co_await transferInfo(); });
  }

  void show() {
    const Market market;
    view->initView(market);
    countdown = market.isWaitingForRefresh() ? whileShown.run(waitForFreeRefresh(market.nextFreeRefreshAt()))
                                             : TaskHandle();
  }

  Task<> waitForFreeRefresh(Value endsAt) {
    co_await countDown(endsAt, [this](double secondsLeft) {
      view->paidRefreshTimesText->set(
          trans("transferMarket_paidRefreshTimesTips_2", formatTimeClock(secondsLeft, secondsPerHour)));
    });
    whileShown.run(retryUntilSuccess(transferInfo));
  }

  Task<> clickBuy(TransferOffer offer) {
    if (PlayerInfoModel().getMoney() < offer.price()) {
      showBox({.title = "tips",
               .content = "transfer_market_euro",
               .button1Text = "goto",
               .onButton1Clicked = [] { go(Shop, "item"); },
               .type = DialogType::GeneralBox},
              {.mode = DialogMode::Camera, .closesOnOutsideTouch = true});
      co_return;
    }
    const std::string name = CardModel::fromCatalogue(offer.cid()).getEnglishName(),
                      question = trans("transferMarket_buyPlayerMsg", formatNumWithUnit(offer.price()), name);
    if (co_await askToConfirm("transferMarket_buyPlayerTitle", question)) launch(sign(offer));
  }

  Task<> clickRefresh() {
    const std::vector<TransferOffer> offers = Market().offers();
    const bool hasWantedFootballer = std::ranges::any_of(
        offers, [](const TransferOffer& offer) { return reasonToBuy(offer.cid()) == ReasonToBuy::Letter; });
    if (hasWantedFootballer && !co_await askToConfirm("tips", "transferMarket_letter_1")) co_return;
    if (Market().freeRefreshesLeft() > 0 || co_await wantsToPay()) launch(refreshOffers());
  }

  Task<bool> wantsToPay() {
    constexpr const char* title = "transferMarket_refreshPlayer";
    const Market market;
    if (market.paidRefreshesLeft() <= 0) {
      if (!co_await offerVipUpgradeIfAny("transferRefreshes", "transfer_tip", title))
        co_await askToConfirm(title, "transfer_market_refresh_is_zero");
      co_return false;
    }
    const double price = market.refreshPrice();
    co_return co_await askToConfirm(title, trans("transferMarket_refreshPlayerMsg", price)) &&
        co_await requireBalance(price);
  }
};
SCREEN(TransferMarket, MarketCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/TransferMarket/TransferMarketCanvas.prefab");

LABELS({"btnPlayerSet", "possible players"}, {"freeRefreshTimesText", ""}, {"paidRefreshTimesText", ""},
       {"players/maskExLocked", hiddenLabel}, {"TransferMarketCtrl", "transfer market"});

ROLES({"players/btnBuy", mainActionRole});

ICON_LABELS({"freeRefreshText", "for free"}, {"players/signText", "signed"});

}  // namespace
}  // namespace club::transfer
