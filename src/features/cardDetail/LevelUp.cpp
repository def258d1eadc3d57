// Raises a card's level with experience items. A tap uses one item, and holding the button uses more.
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/cardDetail/Parts.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/requests/Cards.h"
#include "host/Labels.h"
#include "host/ToldText.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::cardDetail {
namespace {

struct Food {
  int item;
  const char* light;
};
constexpr Food foods[] = {{1001, "ExpItemLightAnimationLow"},
                          {1002, "ExpItemLightAnimationMiddle"},
                          {1003, "ExpItemLightAnimationHigh"},
                          {1004, "ExpItemLightAnimationSuper"}};

// Times in seconds. A press shorter than `untilFed` uses one item. A longer press uses items faster and
// faster.
constexpr double untilFed = 1, firstPause = 0.3, shorter = 0.02, shortest = 0.01;

constexpr double panelHeight = 400, slides = 0.5, barFills = 1.5, levelGrows = 0.75, levelSize = 1.5;

struct Sound {
  const char* name;
  void play() const {
    audio().getPlayer(name)->playAudio(
        std::string("Assets/MorvaneRes/Game/Audio/UI/CardLevelUp/") + name + ".wav", 0.5);
  }
};
constexpr Sound startSound{"levelUpStart"}, endSound{"levelUpEnd"}, turnSound{"levelUpRotation"};

double experienceOf(const Food& food) { return tables().row("Item", food.item)["function"]["cardExp"].num(); }

struct FoodButton : VmButton {
  Ui<Text> count{this, "count"}, worth{this, "worth"};
  Ui<Animator> light{this, "light"};
  FoodButton() {
    for (const Food& food : foods) light->add({food.light, 0.5});
  }
};

struct LevelUpView : DialogView {
  Ui<Node> panel{this, "barRect"};
  Ui<Text> level{panel, "level"}, levelLimit{panel, "levelLimit"};
  Ui<Image> bar{panel, "levelProgress"};
  Ui<ToldText> neededExp{panel, "neededExp"};
  Ui<Animator> barLight{panel, "effectLight", Clips{{"ProgressLightAnimation", 0.5}}};
  Parts<FoodButton> foodButtons = addParts<FoodButton>(*panel, "level", std::size(foods));
  Ui<BackButton> btnClose{panel, "clickButton"};

  LevelUpView() { animation = Animation::None; }
  void start() override { tween(*panel, slides, Ease::OutQuart).from(-panelHeight, panel->position.y); }
  void close(Then then) override {
    if (std::exchange(leaving_, true)) return;
    run([this, then]() -> Task<> {
      const InputLock leaving{this};
      co_await tween(*panel, slides, Ease::OutQuart).to(panel->position.y, -panelHeight);
      DialogView::close(then);
    });
  }
  bool onBack() override {
    close({});
    return true;
  }

  // ---- The bar ----

  void showExp(double exp) {
    filling_.stop();
    exp_ = exp;
    const int reached = levelForExp(exp);
    level->set(reached);
    bar->fill = levelProgress(exp, reached);
    levelLimit->show();
  }
  void fillTo(double exp) {
    filling_ = run([this, exp]() -> Task<> {
      levelLimit->hide();
      auto growing = tween(*level, levelGrows, Ease::OutElastic)
                         .to(level->scale.x, levelSize)
                         .to(level->scale.y, levelSize);
      const double from = exp_;
      for (double part = 0; part < 1;) {
        part = std::min(part + hostTime().unscaledDelta / barFills, 1.0);
        exp_ = std::floor(from + (exp - from) * part);
        const int reached = levelForExp(exp_);
        const double before = bar->fill;
        level->set(reached);
        bar->fill = levelProgress(exp_, reached);
        if (bar->fill < before) {
          barLight->play("ProgressLightAnimation");
          turnSound.play();
        }
        co_await nextFrame();
      }
      growing.kill();
      co_await tween(*level, levelGrows).to(level->scale.x, 1).to(level->scale.y, 1);
      levelLimit->show();
    });
  }

 private:
  bool leaving_ = false;
  double exp_ = 0;
  TaskHandle filling_;
};

struct LevelUpCtrl : CtrlOf<LevelUpView> {
  LevelUpCtrl() { dialogStatus.mode = DialogMode::Overlay; }  // an overlay doesn't blur the card behind it

  void init() override {
    for (size_t i = 0; i < std::size(foods); ++i) {
      view->foodButtons[i]->worth->set(experienceOf(foods[i]));
      view->foodButtons[i]->onDown([this, i] { hold(i); });
      view->foodButtons[i]->onUp([this, i] { letGo(i); });
    }
  }
  void refresh() override {
    card_ = CardModel::own(LevelUp.read(args));
    if (card_.exists()) showAccount();
  }
  void onEnterScene() override {
    whileShown.on(PlayerCardsMapModel_ResetCardLevelData, [this](const Value& pcid) {
      if (pcid != card_.getPcid()) return;
      view->fillTo(card_.getExp());
      showNeededExp();
    });
    whileShown.on(ItemsMapModel.changed, [this] { showCounts(); });
  }

 private:
  CardModel card_;
  TaskHandle holding_;
  int fed_ = 0;
  double preview_ = 0;
  std::weak_ptr<DialogFrame> toast_;

  void showAccount() {
    view->levelLimit->set("/" + std::to_string(card_.getLevelLimit()));
    view->showExp(card_.getExp());
    showNeededExp();
    showCounts();
  }
  void showNeededExp() {
    const double exp = card_.getExp(), toLimit = card_.getIfAddExp(HUGE_VAL).exp - exp;
    view->neededExp->set(toLimit > 0 ? trans("exp_needed", card_.getLevelUpExpLimit() - exp, toLimit)
                                     : trans(limitText()));
  }
  void showCounts() {
    for (size_t i = 0; i < std::size(foods); ++i) showCount(i, 0);
  }
  void showCount(size_t food, int taken) {
    view->foodButtons[food]->count->set("x" + Value(ItemsMapModel.getNum(foods[food].item) - taken).text());
  }

  // ---- Using items ----

  enum class Trouble { None, TooFew, TooMuch };
  struct Outcome {
    Trouble trouble;
    double exp;
  };
  Outcome tryOut(size_t food, int count) const {
    const int item = foods[food].item;
    const double exp = card_.getIfAddExp(experienceOf(foods[food]) * count).exp;
    if (exp <= preview_) return {Trouble::TooMuch, exp};
    return {ItemsMapModel.getNum(item) < count ? Trouble::TooFew : Trouble::None, exp};
  }

  void hold(size_t food) {
    fed_ = 0;
    preview_ = card_.getExp();
    holding_ = whileShown.run([this, food]() -> Task<> {
      const double pressed = hostTime().game;
      for (double pause = firstPause;; pause = pause > shortest ? pause - shorter : shortest) {
        if (hostTime().game - pressed > untilFed) feedOne(food);
        co_await seconds(std::max(pause, 0.0));
      }
    });
  }
  void feedOne(size_t food) {
    lightUp(food);
    const Outcome next = tryOut(food, fed_ + 1);
    if (next.trouble != Trouble::None) return showTrouble(next.trouble);
    preview_ = next.exp;
    showCount(food, ++fed_);
    view->fillTo(next.exp);
    begin();
  }

  // Ignores `TooMuch` if the card gains experience, because `preview_` may already include these items.
  void letGo(size_t food) {
    holding_.stop();
    const int count = std::max(fed_, 1);
    const Outcome all = tryOut(food, count);
    if (all.exp <= card_.getExp() || all.trouble == Trouble::TooFew) return showTrouble(all.trouble);
    if (fed_ == 0) begin();
    run(feed(food, count));
  }
  Task<> feed(size_t food, int count) {
    const Reply fed = co_await req::cardAddExp(card_.getPcid(), foods[food].item, count);
    if (!fed.success) co_return showAccount();
    if (!fed.val["isLevel"].isTrue()) co_return;
    lightUp(food);
    endSound.play();
  }

  void lightUp(size_t food) { view->foodButtons[food]->light->play(foods[food].light); }

  void begin() {
    if (!audio().getPlayer(turnSound.name)->isPlaying()) startSound.play();
  }

  void showTrouble(Trouble trouble) {
    if (alive(toast_.lock())) return;
    toast_ = showToast(trouble == Trouble::TooFew ? "tip_exp1" : limitText());
  }
  const char* limitText() const { return card_.isMaxLevel() ? "tip_exp3" : "tip_exp2"; }
};
SCREEN(LevelUp, LevelUpCtrl, "Assets/MorvaneRes/Game/UI/Scene/CardDetail/PlayerLevelup.prefab");

LABELS({"clickButton", "close"}, {"PlayerLevelup", "level up"}, {"barRect", "experience cards"},
       {"level1", "Basic EXP Card"}, {"level2", "Solid EXP Card"}, {"level3", "Advanced EXP Card"},
       {"level4", "Super EXP Card"}, {"levelProgress", "experience #"}, {"PlayerLevelup/levelLimit", "#"},
       {"PlayerLevelup/worth", "+# experience"}, {"neededExp", ""});

}  // namespace
}  // namespace club::cardDetail
