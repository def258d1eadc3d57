#include "match/overlay/MatchDisplay.h"

#include <algorithm>
#include <tuple>

#include "host/Labels.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/PostMatchPages.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Dialogs.h"
#include "tessel/control/addPart.h"

namespace club::match {

using namespace playback;

namespace {

struct GoalEffect : View {
  Ui<Animator> body{this, "body", Clips{{.name = "Goal", .length = 3, .onEnd = [this] { destroy(); }}}};

  void start() override { body->play("Goal"); }
};
REGISTER_VIEW(GoalEffect, "ui/scene/match/GoalEffect",
              "Assets/MorvaneRes/Game/SkillEffect/Goal/Prefabs/GOAL.prefab");

}  // namespace

MatchDisplay::MatchDisplay(MatchScene& match) : match_(match) {
  match.listeners.add(*this);
  auto panels = registeredEntries<PanelKind>();
  std::ranges::sort(
      panels, {}, [](const PanelKind& kind) { return std::tuple(kind.layer, std::string_view(kind.name)); });
  for (const PanelKind& kind : panels) {
    const auto panel = kind.make(match);
    panel->objectName = kind.name;
    add(panel);
    panels_.emplace_back(kind.layer, panel);
    match.listeners.add(*panel);
  }
}

// ---- The end ----

void MatchDisplay::onGameOver() { match_.finishMatch(MatchEndReason::Whistle); }

void MatchDisplay::closePromptsAndDialogs() {
  clearView();
  for (const auto& [layer, panel] : panels_)
    if (layer == Layer::Prompt) panel->hide();
}

Task<> MatchDisplay::showResultPages() {
  for (const auto& [layer, panel] : panels_) {
    match_.listeners.remove(*panel);
    panel->destroy();
  }
  const auto pages = addPart<PostMatchPages>(*this, "settlementSystem", match_);
  match_.listeners.add(*pages);
  co_await pages->showAll();
}

// ---- Breaks ----

void MatchDisplay::onMatchEvent(const KeyFrame& frame, MatchState) {
  if (frame.matchEvent != MatchState::NontimedKickOff || frame.stage == MatchStage::FirstHalf) return;
  ++startedBreakCount_;
  if (startedBreakCount_ == 2) return;  // the break before extra time doesn't interrupt fast-forward
  speedBeforeBreak_.reset();
  if (!match_.playback.isInFastForward()) return;
  speedBeforeBreak_ = match_.playback.fastForwardFactor();
  match_.playback.startFastForward(1);  // still skips cut scenes
}

void MatchDisplay::onHalfTime() { clearView(); }
void MatchDisplay::onPenaltyShootOut() { clearView(); }

void MatchDisplay::continueAfterBreak() {
  match_.deadBallScenes.tryToSkipDeadBallTimeScene(0);
  // Before a shoot-out, the simulation has already gone on, because the page lists the kickers.
  if (!match_.playback.live.inPenaltyShootOut) match_.runner->answer(PromptKind::Stoppage);
  match_.playback.unfreeze();
  if (match_.playback.isInFastForward() && speedBeforeBreak_)
    match_.playback.startFastForward(*speedBeforeBreak_);
}

// ---- The player has to act ----

void MatchDisplay::onShootStart(const Action&) { clearView(); }
void MatchDisplay::onManualOperateActivated() { clearView(); }

void MatchDisplay::clearView() {
  send(ShowStatePanel, false);
  endGoalEffect();
  dialogs().closeScreenDialogs();
}

// ---- Goals of the player's team are celebrated ----

void MatchDisplay::onShootBallFlyEnd(ShootResult result) {
  const LiveMatch& live = match_.playback.live;
  const bool isCelebrated = result == ShootResult::Goal && live.shooter.isInPlayerTeam() &&
                            !live.inPenaltyShootOut && !match_.playback.isInFastForward() &&
                            !match_.info->isDemoMatch;
  if (isCelebrated) goalEffect_ = addPart<GoalEffect>(*this, "goalAnimation");
}

void MatchDisplay::onStopGoalAnimation() { endGoalEffect(); }

void MatchDisplay::endGoalEffect() {
  if (isAlive(goalEffect_)) goalEffect_->destroy();
}

// ---- Skipping by a touch ----

bool MatchDisplay::accepts(MessageKind) const {
  const bool isCutScene = !match_.isEnding() && match_.deadBallScenes.canSkipScene();
  return match_.playbackManager.canSkipReplay() || isCutScene;
}

void MatchDisplay::onPointerClick(const PointerEvent&) {
  match_.playbackManager.skipPlayback();
  match_.deadBallScenes.tryToSkipDeadBallTimeScene();
}

LABELS({"settlementSystem", ""});

}  // namespace club::match
