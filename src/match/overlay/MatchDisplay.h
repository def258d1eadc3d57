// All that lies over the match on screen: a panel for each thing that is shown there (`MatchPanel.h`). The
// panels listen to the match by themselves; what concerns several of them stands here.
#pragma once

#include <optional>

#include "playback/MatchListener.h"
#include "tessel/View.h"

namespace club::match {

class MatchScene;
class MatchPanel;

// Where a panel lies: each above the one before.
enum class Layer { Athletes, Bar, Notice, Prompt, Page };

class MatchDisplay final : public View, public playback::MatchListener {
 public:
  explicit MatchDisplay(MatchScene& match);

  // After half-time, and before a shoot-out: the match goes on, as fast as before.
  void continueMatch();

  // The match has ended: nothing more to decide.
  void closePrompts();
  // How it went. Ends when the player leaves.
  Task<> showSettlement();

  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchEventType) override;
  void onShootStart(const playback::Action&) override;
  void onManualOperateActivated() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onStopGoalAnimation() override;
  void onHalfTime() override;
  void onPenaltyShootOut() override;
  void onGameOver() override;
  // A touch that no panel takes skips what is only watched.
  void onPointerClick(const PointerEvent&) override;
  bool takes(Handles what) const override;

 private:
  MatchScene& match_;
  std::vector<std::pair<Layer, std::shared_ptr<MatchPanel>>> panels_;
  int breakCount_ = 0;                      // kick-offs that begin a period, without the first one
  std::optional<double> speedBeforeBreak_;  // how fast play was

  void clearView();
};

}  // namespace club::match
