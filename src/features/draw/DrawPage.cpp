// The available draws. The page is both a tab of the store and a screen of its own.
#include <algorithm>
#include <set>

#include "core/Edition.h"
#include "core/Format.h"
#include "core/Lang.h"
#include "features/draw/CardDrawButton.h"
#include "features/store/Pages.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/bars/InfoBar.h"
#include "game/card/CardFace.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/Poll.h"
#include "tessel/control/PageHost.h"
#include "tessel/control/PickList.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"

namespace club::draw {
namespace {

using store::DrawPage;

constexpr size_t labelsInView = 4;
constexpr const char *recommendedTag = "A2", *newestTag = "B2";

constexpr const char* artWordsPath = "Assets/MorvaneRes/Game/UI/Scene/Store/Images/TrueColor/";
// The slot of each card, by banner layout
constexpr size_t cardSlots[4][7] = {
    {1, 2, 3, 6, 5, 4}, {1, 3, 2, 4, 6, 5}, {1, 2, 3, 4, 7, 6, 5}, {1, 2, 5, 3, 4}};

struct KindLabel : View {
  Ui<VmButton> btnClick{this, "btnLabel"};
  Ui<Text> title{btnClick, "title"};
  Ui<Image> icon{this, "icon"};
  Ui<Node> selected{this, "selected"}, redPoint{this, "redPoint"}, recommand{this, "recommand"},
      newLogo{this, "newLogo"};

  void initView(const CardDrawKind& kind) {
    title->set(kind.title());
    icon->sprite = getStoreGachaIconByLayout(kind.row()["layout"]);
    recommand->show(kind.tag == recommendedTag);
    newLogo->show(kind.tag == newestTag);
  }
  void mark(bool chosen) { selected->show(chosen); }
};

struct Banner : View {
  Ui<Image> artWords{this, "artWords"};
  Parts<PlayersCardItem> cards = addParts<PlayersCardItem>(*this, "card", 7);

  void initView(const Value& row) {
    artWords->sprite = artWordsPath + row["artWordsPic"].text() + ".png";
    for (const auto& card : cards) card->hide();
    const auto& slots = cardSlots[std::clamp(row["layout"].toint(), 0, 3)];
    for (size_t i = 0; i < row["cardDisplay"].size() && i < std::size(slots) && slots[i] > 0; ++i) {
      PlayersCardItem& card = *cards[slots[i] - 1];
      card.initView(CardModel::fromCatalogue(row["cardDisplay"][i]));
      card.show();
    }
  }
};

struct DrawSteps : View {
  Parts<Text> lines = addParts<Text>(*this, "text", 3);
  Parts<Node> steps = addParts<Node>(*this, "stepBG_H", 3);

  void initView(const CardDrawKind& kind) {
    for (size_t i = 0; i < lines.size(); ++i) {
      lines[i]->set(kind.row()["text" + std::to_string(i + 1)].text());
      steps[i]->show(kind.step() == static_cast<int>(i) + 1 && !kind.isFinished());
    }
  }
};

struct DrawPageView : View {
  Ui<PickList<KindLabel, CardDrawKind>> labels{
      this, "gachaMenuGroup", ListLayout{.view = {960, 90}, .cell = {240, 90}, .isHorizontal = true}};
  Ui<VmButton> scrollToPrev{this, "scrollToPrev"}, scrollToNext{this, "scrollToNext"};
  Ui<Node> moreBefore{scrollToPrev, "highlight"}, moreBehind{scrollToNext, "highlight"};

  Ui<Animator> kindArea{this, "gachaAnimator", Clips{{"Change", 0.3}}};
  Ui<Text> cardName{kindArea, "cardName"};
  Ui<Banner> banner{kindArea, "banner"};
  Ui<DrawSteps> board{kindArea, "board"};
  Ui<Node> leftTimeArea{kindArea, "leftTimeArea"};
  Ui<Text> leftTimeValue{leftTimeArea, "leftTimeValue"};
  Ui<Node> ticketArea{kindArea, "ticketArea"}, friendPointArea{kindArea, "friendPointArea"};
  Ui<Text> oneTicketCount{ticketArea, "oneTicketCount"}, tenTicketCount{ticketArea, "tenTicketCount"},
      friendPointValue{friendPointArea, "friendPointValue"};
  Ui<VmButton> cardLibraryBtn{kindArea, "cardLibraryBtn"};

  Ui<CardDrawButton> buyOne{kindArea, "buyOne"}, buyTen{kindArea, "buyTen"};
  Ui<Node> alarm{kindArea, "alarm"}, finishedBtn{kindArea, "finishedBtn"};
  Ui<Text> alarmTxt{alarm, "alarmTxt"};

  void initView(const CardDrawKind& kind, Presentation presentation) {
    cardName->set(trans("store_card_package", Edition().namesCardPackages ? kind.title() : ""));
    banner->initView(kind.row());
    board->initView(kind);
    buyOne->show(kind.price(false) > 0);
    buyOne->initView(kind, false, presentation);
    buyTen->show(kind.price(true) > 0);
    buyTen->initView(kind, true, presentation);
    finishedBtn->show(kind.isFinished());
    ticketArea->show(kind.acceptsTickets());
    oneTicketCount->set(ownedTicketCount(false));
    tenTicketCount->set(ownedTicketCount(true));
    friendPointArea->show(kind.usesFriendPoints());
    friendPointValue->setCount(balanceOf("fp"), "X ");
  }
  void showArrows(size_t first) {
    const bool hasPrevious = first > 0, hasNext = first + labelsInView < labels->count();
    moreBefore->show(hasPrevious);
    moreBehind->show(hasNext);
    scrollToPrev->acceptTouches(hasPrevious);
    scrollToNext->acceptTouches(hasNext);
  }
};

struct DrawPageCtrl : CtrlOf<DrawPageView> {
  Task<> requestData() override { co_await storeInfo(); }

  void init() override {
    view->labels->fill = [this](KindLabel& label, const CardDrawKind& kind) {
      label.redPoint->show(hasDot(kind));
    };
    view->labels->idOf = [](const CardDrawKind& kind) -> Value { return kind.tag; };
    view->labels->onSelectionChange = [this](const CardDrawKind& kind, size_t index) { choose(kind, index); };
    view->labels->onItemIndexChanged = [this](size_t first) { view->showArrows(first); };
    view->scrollToPrev->onClick([this] { view->labels->scrollToPreviousGroup(); });
    view->scrollToNext->onClick([this] { view->labels->scrollToNextGroup(); });
    view->cardLibraryBtn->onClick([this] { go(Odds, chosen().tag); });
    view->buyOne->onClick([this] { buy(false); });
    view->buyTen->onClick([this] { buy(true); });
  }
  void refresh() override {
    const auto [tag, isAnimated] = DrawPage.read(args);
    presentation_ = isAnimated ? Presentation::Animated : Presentation::Immediate;
    const std::vector<CardDrawKind> kinds = cardDrawKinds();
    const auto selected = std::ranges::find(kinds, savedStateOr(tag).text(), &CardDrawKind::tag);
    view->labels->refresh(kinds);
    view->showArrows(0);
    if (kinds.empty()) return;
    const size_t index = selected == kinds.end() ? 0 : static_cast<size_t>(selected - kinds.begin());
    view->labels->scrollToCellImmediate(index);
    view->labels->select(index);
  }
  void onEnterScene() override {
    whileShown.on(DrawKindsChanged, [this] {
      view->labels->refresh(cardDrawKinds(), Pick::Same);
      clickGate().closeBriefly();  // prevents a tap on an offer that has just changed
    });
    whileShown.on(ItemsMapModel.changed, [this] { view->initView(chosen(), presentation_); });
  }
  Value stateToSave() override { return chosen().tag; }

 private:
  Presentation presentation_ = Presentation::Immediate;
  std::set<std::string> seenTags_;
  TaskHandle drawTask_, freeCountdown_, closingCountdown_;

  CardDrawKind chosen() const { return view->labels->selectedItem(); }

  void buy(bool isTen) {
    if (drawTask_.isRunning()) return;
    drawTask_ = run([this, isTen]() -> Task<> { co_await draw(chosen().tag, isTen, presentation_); });
  }

  void choose(const CardDrawKind& kind, size_t index) {
    view->kindArea->show(!kind.tag.empty());
    if (kind.tag.empty()) return;
    view->initView(kind, presentation_);
    view->kindArea->play("Change");
    startCountdowns(kind);
    seenTags_.insert(kind.tag);
    if (const auto label = view->labels->getItem(index)) label->redPoint->show(hasDot(kind));
    // A free draw keeps its dot.
    if (!kind.isFree()) sendSafely(store::DrawRedDotChanged, hasAnyDot());
    // Only the store's tab tells the server which offers the player has viewed.
    if (presentation_ == Presentation::Immediate)
      launch([tag = kind.tag]() -> Task<> { co_await storeView(tag); });
  }

  bool hasDot(const CardDrawKind& kind) const {
    return seenTags_.contains(kind.tag) ? kind.isFree() : kind.hasRedDotUntilSeen();
  }
  bool hasAnyDot() const {
    return std::ranges::any_of(view->labels->items(),
                               [this](const CardDrawKind& kind) { return hasDot(kind); });
  }

  void startCountdowns(const CardDrawKind& kind) {
    const Value freeAt = kind.canBeFree() && !kind.isFree() ? kind.state()["freeAt"] : Value();
    view->alarm->show(!freeAt.isAbsent());
    freeCountdown_ = freeAt.isAbsent() ? TaskHandle() : whileShown.run(waitForFreeDraw(freeAt));

    const Value closesAt = kind.state()["closesAt"];
    view->leftTimeArea->show(!closesAt.isAbsent());
    closingCountdown_ =
        closesAt.isAbsent() ? TaskHandle() : whileShown.run(countDown(closesAt, [this](double secondsLeft) {
          view->leftTimeValue->set(trans("gacha_left_time_2") + formatTimeWithDays(secondsLeft));
        }));
  }
  Task<> waitForFreeDraw(Value freeAt) {
    co_await countDown(freeAt,
                       [this](double secondsLeft) { view->alarmTxt->set(formatTimeWithDays(secondsLeft)); });
    view->alarm->hide();
    view->initView(chosen(), presentation_);
    markDrawKindsOutdated();  // makes `draw` check the price again
    whileShown.run(retryUntilSuccess(storeInfo));
  }
};
SCREEN(DrawPage, DrawPageCtrl, "Assets/MorvaneRes/Game/UI/Scene/Store/GachaPage.prefab");

// ---- The draw screen ----

struct DrawsView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<Node> page{this, "page"};
};

struct DrawsCtrl : CtrlOf<DrawsView> {
  void init() override { pages_.slot = view->page; }
  void refresh() override { pages_.show(DrawPage.path, {Draws.read(args), true}, savedState); }
  void onExitScene() override { pages_.leave(); }
  Value stateToSave() override { return pages_.currentPageState(); }

 private:
  PageHost pages_;
};
SCREEN(Draws, DrawsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Gacha/GachaCanvas.prefab");

LABELS({"alarmTxt", "next free recruitment in"}, {"btnLabel", ""}, {"buyOne", "recruit one"},
       {"buyTen", "recruit ten"}, {"cardLibraryBtn", "possible players"}, {"gachaAnimator", ""},
       {"gachaMenuGroup", ""}, {"GachaMainCtrl", "recruitment"}, {"GachaPage", ""},
       {"oneTicketCount", "for one player"}, {"scrollToNext", hiddenLabel}, {"scrollToPrev", hiddenLabel},
       {"tenTicketCount", "for ten players"}, {"ticketArea", "recruit tickets"}, {"banner", "players"},
       {"friendPointValue", "friendship points"});

ROLES({"GachaPage/buyOne", mainActionRole});

ICON_LABELS({"freeTxtGO", "for free"}, {"buyOne/item", "ticket"}, {"buyTen/item", "ticket"},
            {"againBtn/item", "ticket"}, {"recommand", "(recommended)"}, {"newLogo", "(new offer)"},
            {"finishedBtn", "(all steps completed)"}, {"highlight", ""}, {"stepBG_H1", "(you are at step 1)"},
            {"stepBG_H2", "(you are at step 2)"}, {"stepBG_H3", "(you are at step 3)"});

}  // namespace
}  // namespace club::draw
