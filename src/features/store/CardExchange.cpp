// Exchanges two cards for another copy of a card that the player owns. All three must have the same quality.
#include <algorithm>

#include "core/Lang.h"
#include "features/store/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "game/card/CardLocks.h"
#include "game/card/CardMedals.h"
#include "game/card/CardPasterModel.h"
#include "game/pay/Purchase.h"
#include "game/requests/Store.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"

namespace club::store {
namespace {

constexpr int leastQuality = 4, highestQuality = 6;
constexpr Vec2 besideTarget{68, -2}, besideOffered{400, -2};

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply["store/cardExchange"].push_back(
      [](const Reply& swapped) { PlayerCardsMapModel().removeCardData(swapped.val["delPcids"]); });
});

// ---- Cards to get, and cards to give ----

Value targets() {
  std::vector<CardModel> cards;
  for (const Value& pcid : PlayerCardsMapModel().getDifferenceCardList()) {
    const CardModel card = CardModel::own(pcid);
    const int quality = card.getCardQuality();
    const bool isInDemand = quality >= leastQuality && quality <= highestQuality && !card.isPlusCard();
    if (isInDemand && card.getAscend() < card.getMaxAscendNum()) cards.push_back(card);
  }
  std::ranges::stable_sort(cards, std::greater(), &CardModel::getCardQuality);
  const Value pcids = Value::list();
  for (const CardModel& card : cards) pcids.push(card.getPcid());
  return pcids;
}

// Returns why the player can't give the card away, or "" if its lock icon already shows the reason. The value
// is absent if the player can give the card away.
Value whyNotOffered(const CardModel& card) {
  if (getLockState(card) != CardLock::None) return "";
  if (hasMedal(card)) return trans("player_sell_tip7");
  return hasPaster(card) ? Value(trans("player_sell_tip4")) : Value();
}

// ---- The page ----

struct Place : VmButton {
  Ui<PlayersCardItem> card{this, "card"};
  Value pcid;

  Place() { card->isShowName(false); }
  void initView(const Value& chosen) {
    pcid = chosen;
    card->show(!pcid.isAbsent());
    if (!pcid.isAbsent()) card->initView(CardModel::own(pcid));
  }
};

struct ExchangeView : View {
  Ui<Place> target{this, "btnTarget"};
  Ui<Place> offered[2]{{this, "btnExchangePlayer1"}, {this, "btnExchangePlayer2"}};
  Ui<Node> exchangeTip{this, "exchangeTip"};
  Ui<Text> exchangeDesc{exchangeTip, "exchangeDesc"};
  Ui<Image> arrow{exchangeTip, "arrow"};
  Ui<VmButton> btnExchange{this, "btnExchange"};
  Ui<Text> exchangeCount{this, "exchangeCount"};

  void choose(Place& place, const Value& pcid) {
    place.initView(pcid);
    if (&place == &*target)
      for (const auto& each : offered) each->initView({});
    const bool hasTarget = !target->pcid.isAbsent(),
               isReady = hasTarget && !offered[0]->pcid.isAbsent() && !offered[1]->pcid.isAbsent();
    btnExchange->show(isReady);
    exchangeTip->show(!isReady);
    exchangeDesc->set(trans(hasTarget ? "select_exchange_player2" : "select_target_player2"));
    arrow->position = hasTarget ? besideOffered : besideTarget;
    arrow->scale.x = hasTarget ? -1 : 1;
  }
};

struct ExchangeCtrl : CtrlOf<ExchangeView> {
  Value info;  // {isOpen, e_cnt, exchangeMaxCount}

  Task<> aheadRequest() override {
    const Reply told = co_await req::cardExchangeInfo();
    if (told.success) info = told.val;
  }

  void init() override {
    view->target->onClick([this] { run(chooseTarget()); });
    for (const int which : {0, 1})
      view->offered[which]->onClick([this, which] { run(chooseOffered(which)); });
    view->btnExchange->onClick([this] { run(exchange()); });
  }
  void refresh() override {
    view->choose(*view->target, {});
    showCount();
  }
  void onNewDay() override { whileShown.run(countAgain()); }

  Task<> countAgain() {
    co_await aheadRequest();
    showCount();
  }
  void showCount() { view->exchangeCount->set(countText(left(), info["exchangeMaxCount"].toint())); }

  int left() const { return std::max(0, info["exchangeMaxCount"].toint() - info["e_cnt"].toint()); }

  Task<> chooseTarget() {
    const Value pcid = co_await ask(CardChoice, targets(), view->target->pcid);
    if (!pcid.isAbsent()) view->choose(*view->target, pcid);
  }

  Task<> chooseOffered(int which) {
    const Value target = view->target->pcid, current = view->offered[which]->pcid,
                other = view->offered[1 - which]->pcid;
    if (target.isAbsent()) {
      showToast("select_target_player2");
      co_return;
    }
    const int quality = CardModel::own(target).getCardQuality();
    const Value pcids = Value::list(), whyNot = Value::record();
    for (const Value& pcid : PlayerCardsMapModel().getCardList()) {
      const CardModel card = CardModel::own(pcid);
      const bool isTaken = pcid.num() == target.num() || pcid.num() == other.num();
      if (card.getCardQuality() != quality || card.isPlusCard() || isTaken) continue;
      pcids.push(pcid);
      whyNot.set(pcid.text(), whyNotOffered(card));
    }
    const Value pcid = co_await ask(CardChoice, pcids, current, whyNot);
    if (!pcid.isAbsent()) view->choose(*view->offered[which], pcid);
  }

  Task<> exchange() {
    const Value target = view->target->pcid, first = view->offered[0]->pcid, second = view->offered[1]->pcid;
    const auto isTheSame = [&](const Value& pcid) {
      return CardModel::own(pcid).getCid() == CardModel::own(target).getCid();
    };
    const char* const whyNot = !info["isOpen"].isTrue()                ? "mystery_tip1"
                               : left() == 0                           ? "mystery_tip2"
                               : isTheSame(first) || isTheSame(second) ? "mystery_tip4"
                                                                       : nullptr;
    if (whyNot) {
      showToast(whyNot);
      co_return;
    }
    const auto nameOf = [](const Value& pcid) { return CardModel::own(pcid).getName(); };
    const std::string question = trans("exchange_uses_up", nameOf(first), nameOf(second), nameOf(target));
    if (!co_await confirmed("tips", question)) co_return;
    const Reply swapped = co_await buy(req::cardExchange(target, first, second));
    if (!swapped.success) co_return;
    info.set("e_cnt", swapped.val["e_cnt"]);
    refresh();
  }
};
SCREEN(CardExchange, ExchangeCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/Exchange.prefab");

ROLES({"Exchange/btnExchange", irreversibleRole});

LABELS({"Exchange", ""}, {"btnExchangePlayer1", "first player to exchange"},
       {"btnExchangePlayer2", "second player to exchange"}, {"btnTarget", "player you want"},
       {"exchangeCount", "exchanges left"});

}  // namespace
}  // namespace club::store
