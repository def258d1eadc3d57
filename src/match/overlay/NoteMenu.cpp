// The menu for changing the line-up, tactics and speed during a match
#include <functional>
#include <utility>

#include "core/Lang.h"
#include "game/account/Stock.h"
#include "game/guide/GuideModel.h"
#include "game/match/MatchEvents.h"
#include "host/FixedKeys.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "match/overlay/MatchPages.h"
#include "match/overlay/MatchPanel.h"
#include "rules/TableConstants.h"
#include "tessel/BackKey.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogFrame.h"

namespace club::match {
namespace {

using namespace playback;

constexpr Color white, grey{0.5, 0.5, 0.5}, gold = rgb(255, 229, 122);

struct MenuButton : VmButton {
  Ui<Text> text{this, "text"};
  bool interactable = true;

  void enable(bool on) {
    interactable = on;
    acceptTouches(on);
    text->color = on ? white : grey;
  }
};

struct PriceTip : View {
  Task<> pop() {
    constexpr double growTime = 0.2, showTime = 3;
    scale = {0, 0};
    show();
    co_await tween(*this, growTime, Ease::OutBack).to(scale.x, 1).to(scale.y, 1);
    co_await seconds(showTime);
    co_await tween(*this, growTime, Ease::OutBack).to(scale.x, 0).to(scale.y, 0);
    hide();
  }
};

class NoteMenu final : public MatchPanel {
 public:
  Ui<MenuButton> tactics{this, "tactics"}, change{this, "change"}, state{this, "state"};
  Ui<Image> arrowDown{state, "arrowDown"}, arrowUp{state, "arrowUp"};
  Ui<MenuButton> accelerate{this, "accelerate"}, autoPlay{this, "auto"};
  Ui<TerminalLabel> faster{accelerate, "play faster"}, byItself{accelerate, "let the team decide"},
      slower{accelerate, "play at normal speed"};
  Ui<Text> speed{accelerate, "speed"};
  Ui<MenuButton> skip{this, "skip"}, giveUp{this, "giveUp"};
  Ui<TerminalLabel> priceOfSkipping{skip, "(1 rush ticket)"};
  Ui<Node> guideArrow{skip, "guideArrow"};
  Ui<PriceTip> skipTip{this, "skipTip"};

  explicit NoteMenu(MatchScene& scene) : MatchPanel(scene) {
    tactics->onClick([this] { whenPlayContinues([this] { openTactics(match.shownMatch); }); });
    change->onClick([this] { whenPlayContinues([this] { openLineUp(match.shownMatch); }); });
    state->onClick([this] { whenPlayContinues([this] { send(ShowStatePanel, !arrowDown->isShown()); }); });
    for (MenuButton* const button : {&*accelerate, &*autoPlay})
      button->onClick([this] { changeSpeedWhenPlayContinues(); });
    skip->onClick([this] { endEarly([this] { clickSkip(); }); });
    giveUp->onClick([this] { endEarly([this] { askToGiveUp(); }); });
    setBackKey("match", [this] { askToGiveUp(); });
    guideArrow->hide();
    skipTip->hide();
    priceOfSkipping->show(match.info->needsTicketToSkip());
    giveUp->show(match.info->getMatchType() == MatchType::QUEST && !isGuideInProgress("main"));
    showSpeed();
    enableButtons();
    showState(false);
    events_.on(ShowStatePanel, [this](bool on) { showState(on); });
    events_.on(SkipSuggested, [this] { guideArrow->show(); });
  }

  // ---- When the menu is shown, and when its buttons are enabled ----

  void onStartTime() override { appear(); }
  void onManualOperateActivated() override {
    isDeciding_ = true;
    if (!isInTerminal_) hide();
  }
  void onManualOperateDeactivated() override {
    isDeciding_ = false;
    appear();
  }
  void update() override {
    if (!isPlayOn()) return;
    for (; waitingSpeedChangeCount_ > 0; --waitingSpeedChangeCount_) changeSpeed();
    if (waitingAction_) std::exchange(waitingAction_, {})();
  }
  void initPlaybackClip(const ReplaySummary&) override { hide(); }
  void onPlaybackEnds() override {
    if (!match.playbackManager.isPlaybackMatchHighlights()) appear();
  }

  void onMatchEvent(const KeyFrame& frame, MatchState) override {
    isInPlay_ = frame.matchEvent == MatchState::NormalPlayOn;
    const bool isOver = frame.matchEvent == MatchState::GameOver;
    if (isOver && isAlive(question_)) question_->closeDialog();
    setInteractable(!isOver);
  }
  void onShootStart(const Action&) override { setInteractable(false); }
  void onShootBallFlyStart() override { setInteractable(true); }
  void onPenaltyShootOut() override { setInteractable(false); }

 private:
  const double sweepCuponNum_ = ItemsMapModel.getNum(CommonConstants::SweepItemId);
  const bool isInTerminal_ = !host().options().rendersGraphics;
  bool isInteractable_ = false, isInPlay_ = false, isDeciding_ = false;
  int waitingSpeedChangeCount_ = 0;
  std::function<void()> waitingAction_;
  Box question_;
  Scope events_{this};

  void appear() { show(!match.info->isDemoMatch); }
  void setInteractable(bool on) {
    isInteractable_ = on;
    enableButtons();
  }
  void enableButtons() {
    const bool isReplay = match.info->isReplay(), isActive = (isInteractable_ || isInTerminal_) && !isReplay;
    const bool canChangeTeam = isActive && !liveMatch().inPenaltyShootOut;
    tactics->enable(canChangeTeam);
    change->enable(canChangeTeam && match.info->getMatchType() != MatchType::SPECIFIC);
    state->enable(isActive);
    arrowDown->color = arrowUp->color = isActive ? gold : grey;
    giveUp->enable(isActive);
    skip->enable(isActive || isReplay);
    accelerate->enable(isInteractable_ && isInPlay_);
    autoPlay->enable(isInteractable_ && isInPlay_);
  }

  // ---- Choices during a decision or a shot (only in the terminal) take effect afterwards ----

  bool isPlayOn() const { return isInteractable_ && !isDeciding_; }
  void whenPlayContinues(std::function<void()> action) {
    waitingAction_ = {};
    if (isPlayOn()) return action();
    waitingAction_ = std::move(action);
    showToast("match_menu_waits");
  }
  // The player may press the button twice, to let the team decide, and then choose something else.
  void changeSpeedWhenPlayContinues() {
    if (isPlayOn()) return changeSpeed();
    ++waitingSpeedChangeCount_;
    showToast("match_menu_waits");
  }
  void endEarly(std::function<void()> action) {
    if (match.info->isReplay()) return action();
    send(DecisionLeftToComputer);  // so that play continues soon
    whenPlayContinues(std::move(action));
  }

  // ---- Speed: normal, fast, or fast with automatic decisions. Stored matches have no decisions ----

  void changeSpeed() {
    constexpr double fast = 1.5;  // the button shows "x2"
    Playback& playback = match.playback;
    if (!playback.isInFastForward()) {
      playback.startFastForward(fast);
    } else if (!match.info->isAuto() && !match.info->isReplay()) {
      match.info->setIsAuto(true);
      showToast("match_auto");
    } else {
      match.info->setIsAuto(false);
      playback.stopFastForward();
    }
    showSpeed();
  }

  void showSpeed() {
    const bool isFast = match.playback.isInFastForward();
    accelerate->text->set(trans(isFast ? "match_accelerate" : "match_normal"));
    speed->setCount(isFast ? 2 : 1);
    faster->show(!isFast);
    byItself->show(isFast && !match.info->isReplay());
    slower->show(isFast && match.info->isReplay());
    accelerate->show(!match.info->isAuto());
    autoPlay->show(match.info->isAuto());
  }

  // ---- Ending the match early ----

  void clickSkip() {
    guideArrow->hide();
    if (match.info->needsTicketToSkip()) {
      if (sweepCuponNum_ <= 0) return void(showToast("sweepCuponNotEnough"));
      run(skipTip->pop());
    }
    match.finishMatch(MatchEndReason::Skip);
  }

  void askToGiveUp() {
    if (isAlive(question_) || !giveUp->isVisible() || !giveUp->interactable) return;
    question_ = showConfirmPop("tips", "match_quest_confirm_giveup",
                               [this] { match.finishMatch(MatchEndReason::GiveUp); });
  }

  void showState(bool on) {
    arrowDown->show(on);
    arrowUp->show(!on);
  }
};

PANEL(NoteMenu, "noteMenu", Layer::Bar);

LABELS({"noteMenu/accelerate", ""}, {"accelerate/text", hiddenLabel}, {"accelerate/speed", "(now x#)"},
       {"noteMenu/auto", "decide yourself"}, {"noteMenu/change", "substitute"},
       {"noteMenu/skip", "skip the match"}, {"noteMenu/state", "active effects"});

ROLES({"noteMenu", barRole}, {"noteMenu/skip", irreversibleRole}, {"noteMenu/giveUp", irreversibleRole});

KEYS({"noteMenu/tactics", "t"}, {"noteMenu/change", "c"}, {"noteMenu/state", "e"},
     {"noteMenu/accelerate", "f"}, {"noteMenu/auto", "f"}, {"noteMenu/skip", "k"}, {"noteMenu/giveUp", "g"});

ICON_LABELS({"noteMenu/skipTip", "This costs a rush ticket."});

}  // namespace
}  // namespace club::match
