// The overlay of a match. Each part is a panel (`MatchPanel.h`). This class handles events that affect
// several panels.
#pragma once

#include <optional>

#include "playback/MatchListener.h"
#include "tessel/View.h"

namespace club::match {

class MatchScene;
class MatchPanel;

// The layers of panels, from back to front.
enum class Layer { Athletes, Bar, Notice, Prompt, Page };

class MatchDisplay final : public View, public playback::MatchListener {
 public:
  explicit MatchDisplay(MatchScene& match);

  // Resumes the match after a break, at the speed before the break.
  void continueMatch();

  void closePrompts();
  // The task ends when the player leaves.
  Task<> showResultPages();

  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchEventType) override;
  void onShootStart(const playback::Action&) override;
  void onManualOperateActivated() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onStopGoalAnimation() override;
  void onHalfTime() override;
  void onPenaltyShootOut() override;
  void onGameOver() override;
  // A touch that no panel handles skips the current scene or replay.
  void onPointerClick(const PointerEvent&) override;
  bool takes(MessageKind what) const override;

 private:
  MatchScene& match_;
  std::vector<std::pair<Layer, std::shared_ptr<MatchPanel>>> panels_;
  int breakCount_ = 0;                      // breaks so far, not counting the one before a shoot-out
  std::optional<double> speedBeforeBreak_;  // present only if the match was in fast forward

  void clearView();
};

}  // namespace club::match
