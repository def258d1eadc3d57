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
constexpr double cardInterval = 0.1, turnDelay = 0.5, flightTime = 0.5, turningTime = 0.4;

constexpr size_t cardCount = 10;
// Positions on the ring, starting at the front: {x, y, scale, opacity, drawing order}
constexpr RollRingData positions[cardCount] = {{0, -160, 61 / 60.0, 1, 10},   {284, -132, 11 / 12.0, 1, 9},
                                               {520, -20, 5 / 6.0, 0.95, 7},  {368, 100, 3 / 4.0, 0.9, 5},
                                               {180, 160, 2 / 3.0, 0.85, 3},  {0, 172, 19 / 30.0, 0.8, 1},
                                               {-180, 160, 2 / 3.0, 0.85, 2}, {-368, 100, 3 / 4.0, 0.9, 4},
                                               {-520, -20, 5 / 6.0, 0.95, 6}, {-284, -132, 11 / 12.0, 1, 8}};
// Indexes in `positions`
constexpr size_t bestFirst[cardCount] = {0, 9, 1, 8, 2, 7, 3, 6, 4, 5};
constexpr size_t revealOrder[cardCount] = {5, 4, 3, 2, 1, 0, 9, 8, 7, 6};

double darknessAt(double alpha) {
  constexpr double darkness[] = {0, 0.1, 0.3, 0.5, 0.6, 0.6};  // at opacities of 100%, 95%, 90% and so on
  const double exactStep = std::clamp((1 - alpha) * 20, 0.0, 4.0);
  const auto step = static_cast<size_t>(exactStep);
  return std::lerp(darkness[step], darkness[step + 1], exactStep - std::floor(exactStep));
}

int qualityOf(const GameItem& item) { return item.row["quality"].toint(); }
bool isForSale(const GameItem& item) { return item.kind == "card" && qualityOf(item) < tooGoodToSell; }

std::vector<GameItem> itemsOnRing(const Value& prizes) {
  std::vector<GameItem> cards = itemsIn(prizes, "card", true), all(cardCount);
  std::ranges::stable_sort(cards, std::greater(), qualityOf);
  cards.resize(std::min(cards.size(), cardCount));
  for (size_t i = 0; i < cards.size(); ++i) all[bestFirst[i]] = cards[i];
  std::vector<size_t> freeIndexes(bestFirst + cards.size(), std::end(bestFirst));
  for (const char* kind : {"item", "m"})
    for (const GameItem& item : itemsIn(prizes, kind, true)) {
      if (freeIndexes.empty()) return all;
      const auto found =
          freeIndexes.begin() + host().random.integer(0, static_cast<int>(freeIndexes.size()) - 1);
      all[*found] = item;
      freeIndexes.erase(found);
    }
  return all;
}

struct DrawnItem : View {
  Ui<VmButton> btnTick{this, "btnTick"};
  Ui<Animator> parentAnim{
      btnTick, "parentAnim",
      Clips{{"CardParentInGachaTen2", flightTime}, {"CardParentInGachaTen", turningTime}}};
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
      card->initView(CardModel::fromCatalogue(item.id));
    else if (item.exists())
      rewardBox->initView(item, {.showsName = true, .opensDetails = false});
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
  Ui<RollRing> ring{
      this, "rollManager", Size{1334, 600},
      RollRingSettings{.elementCount = cardCount, .dragDistanceRatio = 0.1, .arcCentre = Vec2{}}};
  Parts<DrawnItem> drawn = addParts<DrawnItem>(*ring, "drawn", cardCount);
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<CardDrawButton> againBtn{this, "againBtn"};
  Ui<VmButton> sellBtn{this, "sellBtn"}, allBtn{this, "allBtn"};
  Ui<Node> check{allBtn, "check"};
  Ui<ShareButton> shareBtn{this, "shareBtn"};

  TenDrawnView() {
    for (size_t i = 0; i < cardCount; ++i) ring->addRollRingData(positions[i], drawn[i]);
    ring->onItemMoved = [](Node& each, const RollRingData& position) {
      static_cast<DrawnItem&>(each).cardMask->color = {0, 0, 0, darknessAt(position.alpha)};
    };
    ring->init();
    shareBtn->nodesToHide = {&*closeBtn, &*againBtn, &*sellBtn, &*allBtn};
  }
};

struct TenDrawnCtrl : CtrlOf<TenDrawnView> {
  std::vector<GameItem> items;
  std::set<size_t> selectedCards, soldCards;
  bool isAllSelected = false;

  TenDrawnCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    for (size_t i = 0; i < cardCount; ++i)
      view->drawn[i]->btnTick->onClickIf([this, i] { return canSell(i); }, [this, i] { toggle(i); });
    view->allBtn->onClick([this] { toggleAll(); });
    view->sellBtn->onClick([this] { run(sell()); });
    view->againBtn->onClick([this] { run(drawAgain()); });
    const auto [prizes, tag, isAnimated] = TenDrawn.read(args);
    items = itemsOnRing(prizes);
    for (size_t i = 0; i < cardCount; ++i) view->drawn[i]->initView(items[i]);
    const bool hasCard = items[0].kind == "card";
    const Value best = items[0].id;
    view->shareBtn->shareCall = Share("GachaTen", hasCard ? CardModel::fromCatalogue(best).getName() : "");
    view->shareBtn->hide();
    view->closeBtn->show(!canShare());  // otherwise, `reveal` shows both buttons together
    view->check->hide();
    if (prizes["exchangeItem"].size() > 0 && !isGuideRunning())
      showReward({{"exchangeItem", prizes["exchangeItem"]}}, {.isGranted = true});
  }
  void refresh() override { showAgainButton(); }
  void onEnterScene() override {
    const auto [prizes, tag, isAnimated] = TenDrawn.read(args);
    whileShown.run(reveal(prizes));
    whileShown.on(DrawKindsChanged, [this] { showAgainButton(); });
  }

 private:
  static bool canShare() { return stored::IsSharingEnabled.get().isTruthy(); }

  Task<> reveal(Value prizes) {
    Deferred<bool> lastAnimation;
    for (const size_t index : revealOrder) {
      lastAnimation = view->drawn[index]->flyIn();
      co_await seconds(cardInterval);
    }
    co_await lastAnimation;
    co_await seconds(turnDelay);
    for (const size_t index : revealOrder) {
      lastAnimation = view->drawn[index]->turnAround();
      co_await seconds(cardInterval);
      // The buttons appear as soon as the first card has turned.
      view->closeBtn->show();
      view->shareBtn->show(canShare());
    }
    co_await lastAnimation;
    maybeAskForRating(prizes);
  }

  // ---- The sale ----

  bool canSell(size_t index) const {
    return index < items.size() && isForSale(items[index]) && !soldCards.contains(index);
  }
  void select(size_t index, bool isSelected) {
    if (!canSell(index)) return;
    if (isSelected)
      selectedCards.insert(index);
    else
      selectedCards.erase(index);
    view->drawn[index]->selected->show(isSelected);
  }
  void toggle(size_t index) { select(index, !selectedCards.contains(index)); }
  void toggleAll() {
    isAllSelected = !isAllSelected;
    for (size_t index = 0; index < cardCount; ++index) select(index, isAllSelected);
    view->check->show(isAllSelected);
  }

  Task<> sell() {
    const std::set<size_t> chosen = selectedCards;
    std::vector<Value> pcids;
    for (const size_t index : chosen) pcids.push_back(items[index].record["pcid"]);
    if (!co_await sellCards(pcids, "gacha_sellplayer_tip")) co_return;
    for (const size_t index : chosen) {
      select(index, false);
      if (!PlayerCardsMapModel().getCardData(items[index].record["pcid"]).isAbsent()) continue;
      soldCards.insert(index);
      view->drawn[index]->showSold();
    }
  }

  // ---- Ten more ----

  std::string tag() const { return std::get<1>(TenDrawn.read(args)); }
  Presentation presentation() const {
    return std::get<2>(TenDrawn.read(args)) ? Presentation::Animated : Presentation::Immediate;
  }

  void showAgainButton() {
    const CardDrawKind kind{tag()};
    const double price = kind.price(true);
    const bool hasEnoughPoints = kind.payment(true) != Payment::Points || balanceOf("fp") >= price;
    view->againBtn->show(price > 0 && hasEnoughPoints);
    view->againBtn->initView(kind, true, presentation());
  }

  Task<> drawAgain() {
    if (co_await draw(tag(), true, presentation())) close(true);
  }
};
SCREEN(TenDrawn, TenDrawnCtrl, "Assets/MorvaneRes/Game/UI/Scene/Congratulations/GachaTen.prefab");

LABELS({"againBtn", "recruit ten more"}, {"allBtn", "select all"}, {"btnTick", ""}, {"GachaTen", "recruited"},
       {"rollManager", "select players to sell"}, {"rollManager/drawn", "face down"});

ICON_LABELS({"GachaTen/message", "(wanted in a letter)"}, {"allBtn/check", "(chosen)"},
            {"GachaTen/sold", "sold"}, {"GachaTen/backImg", ""});

}  // namespace
}  // namespace club::draw
