// A card's screen, with tabs for overview, chemistry, training, rebirth and badges
#include <optional>

#include "core/Format.h"
#include "features/cardDetail/Look.h"
#include "features/cardDetail/Parts.h"
#include "features/cardDetail/Positions.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardFace.h"
#include "game/card/CardMedals.h"
#include "game/card/CardPartners.h"
#include "game/card/CardPasterModel.h"
#include "game/card/CardStrength.h"
#include "game/card/PowerCounter.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/DragHandler.h"
#include "tessel/control/PageHost.h"

namespace club::cardDetail {
namespace {

// The screen's `page` argument is an index into `tabs`.
struct Tab {
  const char* name;
  const char* page;
  bool (*isOpen)(const CardModel& card);
};
constexpr Tab tabs[] = {
    {"base", BasePage.path, [](const CardModel&) { return true; }},
    {"chemical", ChemistryPage.path,
     [](const CardModel& card) { return getChemistryGroups(card).size() > 0; }},
    {"train", TrainPage.path, [](const CardModel& card) { return card.isTrainOpen(); }},
    {"ascend", AscendPage.path, [](const CardModel& card) { return card.isRebornOpen(); }},
    {"medal", MedalPage.path, isMedalOpen}};
struct TabSize {
  double height, space;
};
constexpr double tabWidth = 58;
constexpr TabSize sizeWithAllTabs{126, -5}, sizeWithFewerTabs{151, 2};

constexpr double exitDistance = 1334, exitAlpha = 0.2;
constexpr double exitTime = 0.16, entryTime = 0.32;  // seconds
constexpr double minDragFraction = 0.2;

constexpr double turnTime = 0.3;
constexpr const char *turnAwayClip = "EffectCardDetailRotateCN",
                     *turnBackClip = "EffectCardDetailRotateBackCN", *leaveClip = "EffectCardDetailLeaveCN";

const std::string stickerSignPath = "Assets/MorvaneRes/Game/UI/Common/Card/Paster/Image/Paster_";

struct CardDetailView : View {
  Ui<Animator> animator{this, "animator",
                        Clips{{turnAwayClip, turnTime}, {turnBackClip, turnTime}, {leaveClip, turnTime}}};
  Ui<SkinImage> bg{this, "bg", "Bg"};
  Ui<BackButton> btnClose{this, "btnClose"};
  // In the terminal, "next player" is right above "equip all", so players can equip a whole team quickly.
  Ui<VmButton> btnRight{this, "btnRight"}, btnLeft{this, "btnLeft"};
  Ui<DragHandler> dragArea{this, "dragArea", Size{600, 500}};

  Ui<Node> showArea{this, "showArea"};
  Ui<SkinImage> infobar{showArea, "infobar", "Info_Board"},
      priceBorder{showArea, "priceBorder", "Price_Board"},
      courtBorder{showArea, "courtBorder", "Court_Border"};
  Ui<PlayersCardItem> card{showArea, "card"};
  Ui<SkinText> name{showArea, "name"}, powerText{showArea, "powerText"}, posText{showArea, "posText"};
  Ui<Text> price{showArea, "price"};
  Ui<Positions> positions{showArea, "positions"};
  Ui<PowerCounter> power{showArea, "powerParent"};
  Ui<TerminalLabel> withoutEquipment{showArea, "(without equipment)"};
  Ui<PowerChangeValue> powerPlus{showArea, "powerPlus"};
  Ui<VmButton> btnInstruction{showArea, "btnInstruction"}, btnPaster{showArea, "btnPaster"};
  Ui<Image> pasterSign{btnPaster, "pasterSign"};

  Ui<Node> pageArea{showArea, "pageArea"};
  Ui<ButtonGroup> menu{
      this, "menu", ButtonGroup::Names{tabs[0].name, tabs[1].name, tabs[2].name, tabs[3].name, tabs[4].name}};

  CardDetailView() {
    card->showName(false);
    for (const Tab& tab : tabs) addPart<SkinImage>(*menu->button(tab.name), "tag", "Tag");
  }
};

struct CardDetailCtrl : CtrlOf<CardDetailView> {
  void init() override {
    pages_.slot = view->pageArea;
    view->btnLeft->onClick([this] { switchCard(-1); });
    view->btnRight->onClick([this] { switchCard(1); });
    view->dragArea->dragStarted = [this](const PointerEvent& event) { dragFrom_ = event.position.x; };
    view->dragArea->dragEnded = [this](const PointerEvent& event) {
      const double fraction = (event.position.x - dragFrom_) / view->dragArea->size.x;
      // As with the arrows, right means the next card.
      if (std::abs(fraction) > minDragFraction) switchCard(fraction > 0 ? 1 : -1);
    };
    view->btnInstruction->onClick([this] { go(MoreInfo, id(), squad_); });
    view->btnPaster->onClickIf(
        [this] { return !stickerSign(card()).empty() && (card().isOperable() || isAlbum_); },
        [this] { go(CardStickers, id(), isAlbum_); });
    for (size_t page = 0; page < std::size(tabs); ++page)
      view->menu->bindMenuItem(tabs[page].name, [this, page] {
        if (page != page_) showPage(page);
      });
  }

  void refresh() override {
    const auto [ids, index, squad, page, album] = CardDetail.read(args);
    ids_ = ids;
    squad_ = squad;
    isAlbum_ = album;
    const Value state = savedStateOr({{"place", index}, {"page", page}});
    page_ = static_cast<size_t>(state["page"].toint());
    if (page_ >= std::size(tabs)) page_ = 0;
    index_ = static_cast<size_t>(std::max(0, state["place"].toint()));
    if (movement_) movement_->kill();
    view->showArea->position.x = 0;
    view->showArea->alpha = 1;
    if (!card().exists()) index_ = nextIndex(1);
    if (card().exists()) return showCard();
    if (ids_.size() > 0) scenes().back({}, {.closesDialogInstead = false});  // all cards are gone
  }
  Value stateToSave() override { return {{"place", index_}, {"page", page_}}; }

  void onEnterScene() override {
    for (const auto& event : {PlayerCardsMapModel_ResetCardModel, PlayerCardsMapModel_ResetCardSkillData,
                              PlayerCardsMapModel_ResetCardLevelData})
      whileShown.on(event, [this] { showChange(); });
    whileShown.on(CardDisplayResumed, [this] { showChange(); });
    whileShown.on(CardDialogRequested, [this](const ScreenCall& dialog) { run(showBeside(dialog)); });
  }
  void onExitScene() override {
    pages_.leave();
    view->powerPlus->forget();
  }
  bool onBack() override {
    run(leaveScreen());
    return true;
  }

 private:
  Value ids_, squad_;
  size_t index_ = 0, page_ = 0;
  bool isAlbum_ = false;
  Value lastShownId_;
  PageHost pages_;
  std::optional<Tween> movement_;
  double dragFrom_ = 0;

  Value id() const { return ids_[index_]; }
  CardModel card() const { return findCard(id(), squad_); }

  // ---- Display ----

  void showChange() {
    if (!CardDisplayPause::isActive() && card().exists()) showCard();
  }

  void showCard() {
    const CardModel card = this->card();
    view->card->initView(card);
    view->name->set(card.getName(), "");  // in the terminal, the card shows the name
    view->price->set(formatNumWithUnit(getValue(card)));
    view->positions->initView(card.getPosition().items());
    const std::string sign = stickerSign(card);
    view->pasterSign->sprite = sign;
    view->pasterSign->show(!sign.empty());
    for (VmButton* arrow : {&*view->btnLeft, &*view->btnRight}) arrow->show(ids_.size() > 1);
    showPower(card);
    showTabs(card);
  }

  // Shows how much the power has changed, but not when the player switches to another card.
  void showPower(const CardModel& card) {
    const bool isNewCard = std::exchange(lastShownId_, id()) != id();
    if (isNewCard) view->powerPlus->forget();
    const double power = getPower(card);
    view->powerPlus->initPower(power);
    view->power->initPower(power);
    view->withoutEquipment->show(card.isStaticCard());
  }

  std::string stickerSign(const CardModel& card) const {
    if (isAlbum_) return stickerSignPath + "Pokedex.png";
    if (card.isStaticCard()) return "";
    if (hasPaster(card))
      return stickerSignPath + "Identity" + std::to_string(getPasterMainType(card)) + ".png";
    const PasterAvailable available = getAvailablePasterKinds(card);
    return available.hasSpecificSticker || available.hasUniversalSticker ? stickerSignPath + "Identity.png"
                                                                         : "";
  }

  void showTabs(const CardModel& card) {
    size_t openCount = 0;
    for (const Tab& tab : tabs) {
      const bool isOpen = tab.isOpen(card);
      view->menu->button(tab.name)->show(isOpen);
      openCount += isOpen;
    }
    const auto [height, space] = openCount == std::size(tabs) ? sizeWithAllTabs : sizeWithFewerTabs;
    double top = 0;
    for (const Tab& tab : tabs) {
      const auto button = view->menu->button(tab.name);
      button->size = {tabWidth, height};
      button->position.y = top;
      if (button->isShown()) top -= height + space;
    }
    showPage(tabs[page_].isOpen(card) ? page_ : 0);
  }

  void showPage(size_t page) {
    page_ = page;
    view->menu->selectMenuItem(tabs[page].name);
    pages_.show(tabs[page].page, {id(), squad_});
    dress(*view, card());
  }

  // ---- Animations ----

  size_t nextIndex(int step) const {
    const size_t count = ids_.size(), forward = step > 0 ? 1 : count - 1;
    size_t index = index_;
    for (size_t tried = 0; tried < count; ++tried) {
      index = (index + forward) % count;
      if (findCard(ids_[index], squad_).exists()) return index;
    }
    return index_;
  }

  void switchCard(int step) {
    if (movement_) movement_->kill();
    whileShown.run([this, step]() -> Task<> {
      view->showArea->alpha = 1;
      if (!co_await move(-step * exitDistance, exitAlpha, exitTime)) co_return;
      index_ = nextIndex(step);
      showCard();
      view->showArea->position.x = step * exitDistance;
      co_await move(0, 1, entryTime);
    });
  }
  Tween move(double to, double alpha, double time) {
    Node& area = *view->showArea;
    movement_ = tween(area, time, Ease::Linear)
                    .onProgress([&area, to, alpha, x = area.position.x, a = area.alpha](double progress) {
                      area.position.x = x + (to - x) * easedProgress(Ease::OutQuart, progress);
                      area.alpha = a + (alpha - a) * easedProgress(Ease::OutQuad, progress);
                    });
    return *movement_;
  }

  Task<> showBeside(ScreenCall dialog) {
    {
      const ClickLock turning{this};
      co_await view->animator->play(turnAwayClip);
    }
    co_await openAndWaitForAnswer(dialog);
    view->animator->play(turnBackClip);
  }

  Task<> leaveScreen() {
    {
      const ClickLock leaving{this};
      co_await view->animator->play(leaveClip);
    }
    scenes().back({}, {.closesDialogInstead = false});
  }
};

SCREEN(CardDetail, CardDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/CardDetailCanvas.prefab");

LABELS({"CardDetailCanvas/showArea", ""}, {"CardDetailCanvas/btnLeft", "previous player"},
       {"CardDetailCanvas/btnRight", "next player"}, {"btnInstruction", "more info"},
       {"btnPaster", "stickers"}, {"CardDetailMainCtrl", "player"}, {"menu/ascend", "rebirth"},
       {"menu/base", "overview"}, {"menu/chemical", "chemistry"}, {"menu/medal", "badges"},
       {"menu/train", "training"}, {"powerPlus", "power"}, {"showArea/price", "value"});

}  // namespace
}  // namespace club::cardDetail
