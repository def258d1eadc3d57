// Lets the player exchange two cards for one of the same quality.
#include <algorithm>

#include "core/Lang.h"
#include "features/store/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "game/card/CardLocks.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"

namespace club::store {
namespace {

constexpr Endpoint cardExchange{"store/cardExchange", "targetPcid", "sourcePcids"};
constexpr auto cardExchangeInfo = Endpoint{"store/exchangeInfo"}.asQuery();

constexpr int minQuality = 4, maxQuality = 6;
constexpr Vec2 arrowAtTarget{68, -2}, arrowAtOffers{400, -2};

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[cardExchange.path].push_back(
      [](const Reply& reply) { PlayerCardsMapModel().removeCardData(reply.val["delPcids"]); });
});

// ---- Cards to get, and cards to give ----

Value targets() {
  std::vector<CardModel> cards;
  for (const Value& pcid : PlayerCardsMapModel().getDistinctCards()) {
    const CardModel card = CardModel::owned(pcid);
    const int quality = card.getCardQuality();
    if (quality >= minQuality && quality <= maxQuality && !card.isPlusCard() &&
        card.getAscensions() < card.getMaxAscensions())
      cards.push_back(card);
  }
  std::ranges::stable_sort(cards, std::greater(), &CardModel::getCardQuality);
  const Value pcids = Value::list();
  for (const CardModel& card : cards) pcids.push(card.getPcid());
  return pcids;
}

Value reasonAgainstOffering(const CardModel& card) {
  if (getLockState(card) != CardLock::None) return "";  // `CardChoice` already shows why the card is locked
  const std::string text = reasonAgainstGivingAway(card, "player_sell_tip7", "player_sell_tip4");
  return text.empty() ? Value() : trans(text);
}

// ---- The page ----

struct CardSlot : VmButton {
  Ui<PlayersCardItem> card{this, "card"};
  Value pcid;

  CardSlot() { card->showName(false); }
  void initView(const Value& newPcid) {
    pcid = newPcid;
    card->show(!pcid.isAbsent());
    if (!pcid.isAbsent()) card->initView(CardModel::owned(pcid));
  }
};

struct ExchangeView : View {
  Ui<CardSlot> target{this, "btnTarget"};
  Ui<CardSlot> offers[2]{{this, "btnExchangePlayer1"}, {this, "btnExchangePlayer2"}};
  Ui<Node> exchangeTip{this, "exchangeTip"};
  Ui<Text> exchangeDesc{exchangeTip, "exchangeDesc"};
  Ui<Image> arrow{exchangeTip, "arrow"};
  Ui<VmButton> btnExchange{this, "btnExchange"};
  Ui<Text> exchangeCount{this, "exchangeCount"};

  void choose(CardSlot& slot, const Value& pcid) {
    slot.initView(pcid);
    if (&slot == &*target)
      for (const auto& each : offers) each->initView({});
    const bool hasTarget = !target->pcid.isAbsent(),
               isReady = hasTarget && !offers[0]->pcid.isAbsent() && !offers[1]->pcid.isAbsent();
    btnExchange->show(isReady);
    exchangeTip->show(!isReady);
    exchangeDesc->set(trans(hasTarget ? "select_exchange_player2" : "select_target_player2"));
    arrow->position = hasTarget ? arrowAtOffers : arrowAtTarget;
    arrow->scale.x = hasTarget ? -1 : 1;
  }
};

struct ExchangeCtrl : CtrlOf<ExchangeView> {
  Value info;  // {isOpen, e_cnt, exchangeMaxCount}

  Task<> requestData() override {
    const Reply reply = co_await cardExchangeInfo();
    if (reply.success) info = reply.val;
  }

  void init() override {
    view->target->onClick([this] { run(chooseTarget()); });
    for (const int index : {0, 1}) view->offers[index]->onClick([this, index] { run(chooseOffer(index)); });
    view->btnExchange->onClick([this] { run(exchange()); });
  }
  void refresh() override {
    view->choose(*view->target, {});
    showCount();
  }
  void onNewDay() override { whileShown.run(updateCount()); }

  Task<> updateCount() {
    co_await requestData();
    showCount();
  }
  void showCount() { view->exchangeCount->set(countText(exchangesLeft(), info["exchangeMaxCount"].toint())); }

  int exchangesLeft() const { return std::max(0, info["exchangeMaxCount"].toint() - info["e_cnt"].toint()); }

  Task<> chooseTarget() {
    const Value pcid = co_await ask(CardChoice, targets(), view->target->pcid);
    if (!pcid.isAbsent()) view->choose(*view->target, pcid);
  }

  Task<> chooseOffer(int index) {
    const Value target = view->target->pcid, currentOffer = view->offers[index]->pcid,
                otherOffer = view->offers[1 - index]->pcid;
    if (target.isAbsent()) {
      showToast("select_target_player2");
      co_return;
    }
    const int quality = CardModel::owned(target).getCardQuality();
    const Value pcids = Value::list(), whyNot = Value::record();
    for (const Value& pcid : PlayerCardsMapModel().getCardList()) {
      const CardModel card = CardModel::owned(pcid);
      const bool isTaken = pcid.num() == target.num() || pcid.num() == otherOffer.num();
      if (card.getCardQuality() != quality || card.isPlusCard() || isTaken) continue;
      pcids.push(pcid);
      whyNot.set(pcid.text(), reasonAgainstOffering(card));
    }
    const Value pcid = co_await ask(CardChoice, pcids, currentOffer, whyNot);
    if (!pcid.isAbsent()) view->choose(*view->offers[index], pcid);
  }

  Task<> exchange() {
    const Value target = view->target->pcid, first = view->offers[0]->pcid, second = view->offers[1]->pcid;
    const auto isSameFootballer = [&](const Value& pcid) {
      return CardModel::owned(pcid).getCid() == CardModel::owned(target).getCid();
    };
    const char* const whyNot = !info["isOpen"].isTruthy()                            ? "mystery_tip1"
                               : exchangesLeft() == 0                                ? "mystery_tip2"
                               : isSameFootballer(first) || isSameFootballer(second) ? "mystery_tip4"
                                                                                     : nullptr;
    if (whyNot) {
      showToast(whyNot);
      co_return;
    }
    const auto nameOf = [](const Value& pcid) { return CardModel::owned(pcid).getName(); };
    const std::string question = trans("exchange_uses_up", nameOf(first), nameOf(second), nameOf(target));
    if (!co_await askToConfirm("tips", question)) co_return;
    const Reply reply = co_await buy(cardExchange(target, Value::list({first, second})));
    if (!reply.success) co_return;
    info.set("e_cnt", reply.val["e_cnt"]);
    refresh();
  }
};
SCREEN(CardExchange, ExchangeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/Exchange.prefab");

ROLES({"Exchange/btnExchange", irreversibleRole});

LABELS({"Exchange", ""}, {"btnExchangePlayer1", "first offered player"},
       {"btnExchangePlayer2", "second offered player"}, {"btnTarget", "wanted player"},
       {"exchangeCount", "exchanges left"});

}  // namespace
}  // namespace club::store
