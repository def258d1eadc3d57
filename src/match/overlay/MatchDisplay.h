// Shows the panels of a match, such as the score bar.
#pragma once

#include <optional>

#include "playback/MatchListener.h"
#include "tessel/View.h"

namespace club::match {

class MatchScene;
class MatchPanel;

enum class Layer { Athletes, Bar, Notice, Prompt, Page };

class MatchDisplay final : public View, public playback::MatchListener {
 public:
  explicit MatchDisplay(MatchScene& match);

  void continueAfterBreak();

  void closePromptsAndDialogs();
  Task<> showResultPages();

  void onMatchEvent(const playback::KeyFrame& frame, playback::MatchState) override;
  void onShootStart(const playback::Action&) override;
  void onManualOperateActivated() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;
  void onStopGoalAnimation() override;
  void onHalfTime() override;
  void onPenaltyShootOut() override;
  void onGameOver() override;
  void onPointerClick(const PointerEvent&) override;
  bool accepts(MessageKind kind) const override;

 private:
  MatchScene& match_;
  std::vector<std::pair<Layer, std::shared_ptr<MatchPanel>>> panels_;
  int startedBreakCount_ = 0;
  std::optional<double> speedBeforeBreak_;
  std::shared_ptr<Node> goalEffect_;

  void clearView();
  void endGoalEffect();
};

}  // namespace club::match
