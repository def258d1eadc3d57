// Raises a card's level with experience items.
#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/Parts.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

constexpr Endpoint cardAddExp{"card/addExp", "pcid", "itemID", "num"};

struct ExpItem {
  int id;
  const char* light;
};
constexpr ExpItem expItems[] = {{1001, "ExpItemLightAnimationLow"},
                                {1002, "ExpItemLightAnimationMiddle"},
                                {1003, "ExpItemLightAnimationHigh"},
                                {1004, "ExpItemLightAnimationSuper"}};

constexpr double longPressTime = 1, firstPause = 0.3, pauseStep = 0.02, minPause = 0.01;  // seconds

constexpr double panelHeight = 400, slideTime = 0.5, barTime = 1.5, growTime = 0.75, levelScale = 1.5;

struct Sound {
  const char* name;
  void play() const {
    audio().getPlayer(name)->playAudio(
        std::string("Assets/MorvaneRes/Game/Audio/UI/CardLevelUp/") + name + ".wav", 0.5);
  }
};
constexpr Sound startSound{"levelUpStart"}, endSound{"levelUpEnd"}, turnSound{"levelUpRotation"};

double experienceOf(const ExpItem& item) {
  return tables().row("Item", item.id)["function"]["cardExp"].num();
}

struct ExpItemButton : VmButton {
  Ui<Text> count{this, "count"};
  Ui<TerminalOnlyText> worth{this, "worth"}, lostExp{this, "lostExp"};
  Ui<TerminalLabel> noneLeft{this, "(locked)"}, atLevelLimit{this, "(locked)"};
  Ui<Animator> light{this, "light"};
  ExpItemButton() {
    for (const ExpItem& item : expItems) light->add({item.light, 0.5});
  }
};

struct LevelUpView : DialogView {
  Ui<Node> panel{this, "barRect"};
  Ui<Text> level{panel, "level"}, levelLimit{panel, "levelLimit"};
  Ui<Image> bar{panel, "levelProgress"};
  Ui<TerminalOnlyText> neededExp{panel, "neededExp"};
  Ui<Animator> barLight{panel, "effectLight", Clips{{"ProgressLightAnimation", 0.5}}};
  Parts<ExpItemButton> itemButtons = addParts<ExpItemButton>(*panel, "level", std::size(expItems));
  Ui<BackButton> btnClose{panel, "clickButton"};

  LevelUpView() { animation = Animation::None; }
  void start() override { tween(*panel, slideTime, Ease::OutQuart).from(-panelHeight, panel->position.y); }
  void close(NextStep then) override {
    if (std::exchange(isClosing_, true)) return;
    run([this, then]() -> Task<> {
      const ClickLock leaving{this};
      co_await tween(*panel, slideTime, Ease::OutQuart).to(panel->position.y, -panelHeight);
      DialogView::close(then);
    });
  }
  bool onBack() override {
    close({});
    return true;
  }

  // ---- The bar ----

  void showExp(double exp) {
    barTask_.stop();
    exp_ = exp;
    const int reachedLevel = levelForExp(exp);
    level->set(reachedLevel);
    bar->fill = levelProgress(exp, reachedLevel);
    levelLimit->show();
  }
  void fillTo(double exp) {
    barTask_ = run([this, exp]() -> Task<> {
      levelLimit->hide();
      auto growth = tween(*level, growTime, Ease::OutElastic)
                        .to(level->scale.x, levelScale)
                        .to(level->scale.y, levelScale);
      const double from = exp_;
      for (double progress = 0; progress < 1;) {
        progress = std::min(progress + hostTime().realDelta / barTime, 1.0);
        exp_ = std::floor(from + (exp - from) * progress);
        const int reachedLevel = levelForExp(exp_);
        const double before = bar->fill;
        level->set(reachedLevel);
        bar->fill = levelProgress(exp_, reachedLevel);
        if (bar->fill < before) {
          barLight->play("ProgressLightAnimation");
          turnSound.play();
        }
        co_await nextFrame();
      }
      growth.kill();
      co_await tween(*level, growTime).to(level->scale.x, 1).to(level->scale.y, 1);
      levelLimit->show();
    });
  }

 private:
  bool isClosing_ = false;
  double exp_ = 0;
  TaskHandle barTask_;
};

struct LevelUpCtrl : CtrlOf<LevelUpView> {
  LevelUpCtrl() { dialogStatus.mode = DialogMode::Overlay; }  // an overlay doesn't blur the card behind it

  void init() override {
    for (size_t i = 0; i < std::size(expItems); ++i) {
      view->itemButtons[i]->worth->set(experienceOf(expItems[i]));
      view->itemButtons[i]->onDown([this, i] { hold(i); });
      view->itemButtons[i]->onUp([this, i] { release(i); });
    }
  }
  void refresh() override {
    card_ = CardModel::owned(LevelUp.read(args));
    if (card_.exists()) showAccount();
  }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardLevelData, [this](const Value& pcid) {
      if (pcid != card_.getPcid()) return;
      view->fillTo(card_.getExp());
      showNeededExp(card_.getExp());
    });
    whileShown.on(ItemsMapModel.changed, [this] { showCounts(); });
  }

 private:
  CardModel card_;
  TaskHandle holdTask_;
  int usedCount_ = 0;
  double previewExp_ = 0;
  std::weak_ptr<DialogFrame> toast_;

  void showAccount() {
    view->levelLimit->set("/" + std::to_string(card_.getLevelLimit()));
    view->showExp(card_.getExp());
    showNeededExp(card_.getExp());
    showCounts();
  }
  void showNeededExp(double exp) {
    const CardModel preview = CardModel::owned(card_.record.clone());
    preview.record.set("lvl", levelForExp(exp));
    const double toLimit = card_.getProgressWithExtraExp(HUGE_VAL).exp - exp;
    view->neededExp->set(toLimit > 0 ? trans("exp_needed", preview.getExpAtNextLevel() - exp, toLimit)
                                     : trans(limitText()));
    for (size_t i = 0; i < std::size(expItems); ++i) {
      const double lostExp = toLimit > 0 ? experienceOf(expItems[i]) - toLimit : 0;
      view->itemButtons[i]->lostExp->set(lostExp);
      view->itemButtons[i]->lostExp->show(lostExp > 0 && ItemsMapModel.getNum(expItems[i].id) > 0);
      view->itemButtons[i]->atLevelLimit->show(toLimit <= 0);
    }
  }
  void showCounts() {
    for (size_t i = 0; i < std::size(expItems); ++i) showCount(i, 0);
  }
  void showCount(size_t index, int usedCount) {
    const double left = ItemsMapModel.getNum(expItems[index].id) - usedCount;
    view->itemButtons[index]->count->setCount(left);
    view->itemButtons[index]->noneLeft->show(left <= 0);
  }

  // ---- Using items ----

  enum class Trouble { None, TooFew, TooMuch };
  struct Outcome {
    Trouble trouble;
    double exp;
  };
  Outcome tryOut(size_t index, int count) const {
    const int item = expItems[index].id;
    const double exp = card_.getProgressWithExtraExp(experienceOf(expItems[index]) * count).exp;
    if (exp <= previewExp_) return {Trouble::TooMuch, exp};
    return {ItemsMapModel.getNum(item) < count ? Trouble::TooFew : Trouble::None, exp};
  }

  void hold(size_t index) {
    usedCount_ = 0;
    previewExp_ = card_.getExp();
    holdTask_ = whileShown.run([this, index]() -> Task<> {
      const double pressedAt = hostTime().gameTime;
      for (double pause = firstPause;; pause = std::max(pause - pauseStep, minPause)) {
        if (hostTime().gameTime - pressedAt > longPressTime) useOne(index);
        co_await seconds(pause);
      }
    });
  }
  void useOne(size_t index) {
    lightUp(index);
    const Outcome outcome = tryOut(index, usedCount_ + 1);
    if (outcome.trouble != Trouble::None) return showTrouble(outcome.trouble);
    previewExp_ = outcome.exp;
    ++usedCount_;
    showCount(index, usedCount_);
    view->fillTo(outcome.exp);
    showNeededExp(outcome.exp);
    playStartSound();
  }

  void release(size_t index) {
    holdTask_.stop();
    const int count = std::max(usedCount_, 1);  // a short touch uses one item
    const Outcome outcome = tryOut(index, count);
    // `TooMuch` is expected after a long press, because `previewExp_` includes these items.
    if (outcome.exp <= card_.getExp() || outcome.trouble == Trouble::TooFew)
      return showTrouble(outcome.trouble);
    if (usedCount_ == 0) playStartSound();
    run(useItems(index, count));
  }
  Task<> useItems(size_t index, int count) {
    const Reply reply = co_await cardAddExp(card_.getPcid(), expItems[index].id, count);
    if (!reply.success) co_return showAccount();
    if (!reply.val["isLevel"].isTruthy()) co_return;
    lightUp(index);
    endSound.play();
  }

  void lightUp(size_t index) { view->itemButtons[index]->light->play(expItems[index].light); }

  void playStartSound() {
    if (!audio().getPlayer(turnSound.name)->isPlaying()) startSound.play();
  }

  void showTrouble(Trouble trouble) {
    if (isAlive(toast_.lock())) return;
    toast_ = showToast(trouble == Trouble::TooFew ? "tip_exp1" : limitText());
  }
  const char* limitText() const { return card_.isMaxLevel() ? "tip_exp3" : "tip_exp2"; }
};
SCREEN(LevelUp, LevelUpCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/PlayerLevelup.prefab");

LABELS({"clickButton", "close"}, {"PlayerLevelup", "level up"}, {"barRect", "experience cards"},
       {"PlayerLevelup/level1", "Basic EXP Card"}, {"PlayerLevelup/level2", "Solid EXP Card"},
       {"PlayerLevelup/level3", "Advanced EXP Card"}, {"PlayerLevelup/level4", "Super EXP Card"},
       {"levelProgress", "experience #"}, {"PlayerLevelup/levelLimit", "#"},
       {"PlayerLevelup/worth", "+# experience"}, {"lostExp", "(# lost)"}, {"neededExp", ""});

ROLES({"PlayerLevelup/levelLimit", suffixRole}, {"lostExp", irreversibleRole},
      {"PlayerLevelup/clickButton", closeRole});

}  // namespace

bool hasExpItems() {
  return std::ranges::any_of(expItems, [](const ExpItem& item) { return ItemsMapModel.getNum(item.id) > 0; });
}

}  // namespace club::cardDetail
