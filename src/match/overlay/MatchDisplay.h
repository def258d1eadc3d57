// The display over the match. Each part is a panel (`MatchPanel.h`) that listens to the match. This class
// handles events that concern several panels.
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

  // Continues the match after a break, at the speed from before the break.
  void continueMatch();

  // Closes all dialogs and prompts when the match has ended.
  void closePrompts();
  // Shows the result. Ends when the player leaves.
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
  bool takes(Handles what) const override;

 private:
  MatchScene& match_;
  std::vector<std::pair<Layer, std::shared_ptr<MatchPanel>>> panels_;
  int breakCount_ = 0;                      // kick-offs of all periods except the first
  std::optional<double> speedBeforeBreak_;  // speed of the match before the break

  void clearView();
};

}  // namespace club::match
