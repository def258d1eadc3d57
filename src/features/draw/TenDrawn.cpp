// The result of ten draws at once. The player can sell weaker cards immediately, or draw ten more.
#include <algorithm>
#include <cmath>
#include <set>

#include "features/draw/CardDrawButton.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/bars/ShareButton.h"
#include "game/card/CardFace.h"
#include "game/card/CardSale.h"
#include "game/card/CardSources.h"
#include "game/guide/GuideModel.h"
#include "game/items/ItemBox.h"
#include "game/items/ShowReward.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/RollRing.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::draw {
namespace {

constexpr int tooGoodToSell = 5;
constexpr double between = 0.1, untilTurned = 0.5, flight = 0.5, turning = 0.4;

constexpr size_t count = 10;
// Positions on the ring, starting at the front: {x, y, scale, opacity, drawing order}
constexpr RollRingData places[count] = {{0, -160, 61 / 60.0, 1, 10},   {284, -132, 11 / 12.0, 1, 9},
                                        {520, -20, 5 / 6.0, 0.95, 7},  {368, 100, 3 / 4.0, 0.9, 5},
                                        {180, 160, 2 / 3.0, 0.85, 3},  {0, 172, 19 / 30.0, 0.8, 1},
                                        {-180, 160, 2 / 3.0, 0.85, 2}, {-368, 100, 3 / 4.0, 0.9, 4},
                                        {-520, -20, 5 / 6.0, 0.95, 6}, {-284, -132, 11 / 12.0, 1, 8}};
// Indexes in `places`: `byWorth` from the best card to the worst, `byTime` in the order in which the cards
// appear
constexpr size_t byWorth[count] = {0, 9, 1, 8, 2, 7, 3, 6, 4, 5};
constexpr size_t byTime[count] = {5, 4, 3, 2, 1, 0, 9, 8, 7, 6};

// `steps` lists the darkness for opacities from 100% down to 75%.
double darknessAt(double alpha) {
  constexpr double steps[] = {0, 0.1, 0.3, 0.5, 0.6, 0.6};
  const double at = std::clamp((1 - alpha) * 20, 0.0, 4.0);
  const auto step = static_cast<size_t>(at);
  return std::lerp(steps[step], steps[step + 1], at - std::floor(at));
}

int qualityOf(const GameItem& item) { return item.row["quality"].toint(); }
bool isForSale(const GameItem& item) { return item.kind == "card" && qualityOf(item) < tooGoodToSell; }

std::vector<GameItem> laidOut(const Value& won) {
  std::vector<GameItem> cards = itemsIn(won, "card", true), all(count);
  std::ranges::stable_sort(cards, std::greater(), qualityOf);
  cards.resize(std::min(cards.size(), count));
  for (size_t i = 0; i < cards.size(); ++i) all[byWorth[i]] = cards[i];
  std::vector<size_t> free(byWorth + cards.size(), std::end(byWorth));
  for (const char* kind : {"item", "m"})
    for (const GameItem& item : itemsIn(won, kind, true)) {
      if (free.empty()) return all;
      const auto place = free.begin() + host().random.integer(0, static_cast<int>(free.size()) - 1);
      all[*place] = item;
      free.erase(place);
    }
  return all;
}

struct Drawn : View {
  Ui<VmButton> btnTick{this, "btnTick"};
  Ui<Animator> parentAnim{btnTick, "parentAnim",
                          Clips{{"CardParentInGachaTen2", flight}, {"CardParentInGachaTen", turning}}};
  Ui<Node> content{parentAnim, "content"}, backImg{parentAnim, "backImg"};
  Ui<PlayersCardItem> card{content, "card"};
  Ui<ItemBox> rewardBox{content, "rewardBox"};
  Ui<Node> checkBox{content, "checkBox"}, selected{checkBox, "selected"}, sold{content, "sold"},
      message{content, "message"};
  Ui<Image> cardMask{this, "cardMask"};

  void initView(const GameItem& item) {
    const bool isCard = item.kind == "card";
    parentAnim->hide();
    content->hide();
    sold->hide();
    selected->hide();
    card->show(isCard);
    rewardBox->show(!isCard);
    checkBox->show(isForSale(item));
    message->show(isCard && isNeededForLetter(item.id));
    if (isCard)
      card->initView(CardModel::catalogue(item.id));
    else if (item.exists())
      rewardBox->initView(item, {.name = true, .detail = false});
  }
  Deferred<bool> flyIn() {
    parentAnim->show();
    return parentAnim->play("CardParentInGachaTen2");
  }
  Deferred<bool> turnAround() {
    content->show();
    backImg->hide();
    return parentAnim->play("CardParentInGachaTen");
  }
  void showSold() {
    checkBox->hide();
    sold->show();
  }
};

struct TenDrawnView : DialogView {
  Ui<RollRing> ring{this, "rollManager", Size{1334, 600},
                    RollRingSettings{.elementCount = count, .dragDistanceRatio = 0.1, .arcCentre = Vec2{}}};
  Parts<Drawn> drawn = addParts<Drawn>(*ring, "drawn", count);
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<CardDrawButton> againBtn{this, "againBtn"};
  Ui<VmButton> sellBtn{this, "sellBtn"}, allBtn{this, "allBtn"};
  Ui<Node> check{allBtn, "check"};
  Ui<ShareButton> shareBtn{this, "shareBtn"};

  TenDrawnView() {
    for (size_t i = 0; i < count; ++i) ring->addRollRingData(places[i], drawn[i]);
    ring->drawn = [](Node& each, const RollRingData& place) {
      static_cast<Drawn&>(each).cardMask->color = {0, 0, 0, darknessAt(place.alpha)};
    };
    ring->init();
    shareBtn->besides = {&*closeBtn, &*againBtn, &*sellBtn, &*allBtn};
  }
};

struct TenDrawnCtrl : CtrlOf<TenDrawnView> {
  std::vector<GameItem> goods;
  std::set<size_t> ticked, gone;  // indexes of the cards selected for sale, and of the sold cards
  bool isAll = false;

  TenDrawnCtrl() { dialogStatus.touchClose = false; }

  void init() override {
    for (size_t i = 0; i < count; ++i)
      view->drawn[i]->btnTick->onClickIf([this, i] { return mayGo(i); }, [this, i] { toggle(i); });
    view->allBtn->onClick([this] { toggleAll(); });
    view->sellBtn->onClick([this] { run(sell()); });
    view->againBtn->onClick([this] { run(drawAgain()); });
  }
  void refresh() override {
    const auto [won, tag, inScene] = TenDrawn.read(args);
    goods = laidOut(won);
    for (size_t i = 0; i < count; ++i) view->drawn[i]->initView(goods[i]);
    const bool hasCard = goods[0].kind == "card";
    const Value best = goods[0].id;
    view->shareBtn->what = Share("GachaTen", hasCard ? CardModel::catalogue(best).getName() : "");
    view->shareBtn->hide();
    showPriceOfMore();
    view->closeBtn->show(!shares());
    view->check->hide();
    if (won["exchangeItem"].size() > 0 && !hasGuideOnGoing())
      showReward({{"exchangeItem", won["exchangeItem"]}}, {.granted = true});
  }
  void onEnterScene() override {
    const auto [won, tag, inScene] = TenDrawn.read(args);
    whileShown.run(reveal(won));
    whileShown.on(DrawKindsChanged, [this] { showPriceOfMore(); });
  }

 private:
  static bool shares() { return stored::IsSharingEnabled.get().isTrue(); }

  Task<> reveal(Value won) {
    Deferred<bool> last;
    for (const size_t index : byTime) {
      last = view->drawn[index]->flyIn();
      co_await seconds(between);
    }
    co_await last;
    co_await seconds(untilTurned);
    for (const size_t index : byTime) {
      last = view->drawn[index]->turnAround();
      co_await seconds(between);
      view->closeBtn->show();
      view->shareBtn->show(shares());
    }
    co_await last;
    maybeAskForRating(won);
  }

  // ---- The sale ----

  bool mayGo(size_t index) const {
    return index < goods.size() && isForSale(goods[index]) && !gone.contains(index);
  }
  void tick(size_t index, bool on) {
    if (!mayGo(index)) return;
    if (on)
      ticked.insert(index);
    else
      ticked.erase(index);
    view->drawn[index]->selected->show(on);
  }
  void toggle(size_t index) { tick(index, !ticked.contains(index)); }
  void toggleAll() {
    isAll = !isAll;
    for (size_t index = 0; index < count; ++index) tick(index, isAll);
    view->check->show(isAll);
  }

  Task<> sell() {
    const std::set<size_t> chosen = ticked;
    std::vector<Value> pcids;
    for (const size_t index : chosen) pcids.push_back(goods[index].record["pcid"]);
    if (!co_await sellCards(pcids, "gacha_sellplayer_tip")) co_return;
    for (const size_t index : chosen) {
      tick(index, false);
      if (PlayerCardsMapModel().getCardData(goods[index].record["pcid"]).isAbsent()) showSold(index);
    }
  }
  void showSold(size_t index) {
    gone.insert(index);
    view->drawn[index]->showSold();
  }

  // ---- Ten more ----

  std::string tag() const { return std::get<1>(TenDrawn.read(args)); }
  Presentation manner() const {
    return std::get<2>(TenDrawn.read(args)) ? Presentation::Animated : Presentation::Immediate;
  }

  void showPriceOfMore() {
    const CardDrawKind kind{tag()};
    const double price = kind.price(true);
    const bool hasPoints = kind.payment(true) != Payment::Points || balanceOf("fp") >= price;
    // Hides the button if the player has too few points, because points can't be bought
    view->againBtn->show(price > 0 && hasPoints);
    view->againBtn->initView(kind, true, manner());
  }

  Task<> drawAgain() {
    if (co_await draw(tag(), true, manner())) close(true);
  }
};
SCREEN(TenDrawn, TenDrawnCtrl, "Assets/MorvaneRes/Game/UI/Scene/Congratulations/GachaTen.prefab");

LABELS({"againBtn", "recruit ten more"}, {"allBtn", "select all"}, {"btnTick", ""}, {"GachaTen", "recruited"},
       {"rollManager", ""});

ICON_LABELS({"GachaTen/message", "(wanted in a letter)"}, {"allBtn/check", "(chosen)"});

}  // namespace
}  // namespace club::draw
