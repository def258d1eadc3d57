// Everything that is shown over the match, in one panel for each thing (`MatchPanel.h`). The panels listen to
// the match by themselves. This class handles what concerns several of them.
#pragma once

#include <optional>

#include "playback/MatchListener.h"
#include "tessel/View.h"

namespace club::match {

class MatchScene;
class MatchPanel;

// The layer of a panel. Later layers are above earlier ones.
enum class Layer { Athletes, Bar, Notice, Prompt, Page };

class MatchDisplay final : public View, public playback::MatchListener {
 public:
  explicit MatchDisplay(MatchScene& match);

  // Continues after half-time, or before a shoot-out, at the same speed as before.
  void continueMatch();

  // Called at the end of the match, when there is nothing left to decide.
  void closePrompts();
  // Shows the result. Ends when the player leaves.
  Task<> showSettlement();

  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchEventType) override;
  void onShootStart(const playback::Action&) override;
  void onManualOperateActivated() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onStopGoalAnimation() override;
  void onHalfTime() override;
  void onPenaltyShootOut() override;
  void onGameOver() override;
  // If no panel handles a touch, it skips the current scene or replay.
  void onPointerClick(const PointerEvent&) override;
  bool takes(Handles what) const override;

 private:
  MatchScene& match_;
  std::vector<std::pair<Layer, std::shared_ptr<MatchPanel>>> panels_;
  int breakCount_ = 0;                      // counts kick-offs after the first one
  std::optional<double> speedBeforeBreak_;  // speed of the match before the break

  void clearView();
};

}  // namespace club::match
