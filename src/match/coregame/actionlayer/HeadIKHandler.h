// Turns the athletes' heads towards the ball, the goal or another athlete, depending on the current action.
#pragma once

#include <vector>

#include "playback/Playback.h"

namespace club::match {

// Targets that an athlete can look at. Any other number is the slot of another athlete.
namespace IKTargetId {
inline constexpr int Goal = 200, Ball = 8000;
}

enum class IKType { EndIK, StareBall, PeekPlayer, PeekGoal, PeekBall };

class HeadIKHandler final : public playback::MatchListener {
 public:
  explicit HeadIKHandler(playback::Playback& playback) : playback_(playback) {}

  void onNewActionStart(const playback::Action& action) override;
  void onFirstTouchBall(const playback::Action& action) override;
  void onLastTouchBall(const playback::Action& action) override;
  void onManualOperateStart(const playback::Action& offer) override;
  void onManualOperateChoice(playback::ManualOperateType choice) override;
  void onPlaybackStarts() override;
  void onPlaybackEnds() override { manualPasses_.clear(); }
  void onShootBallEnds(const playback::ShotFlight&) override;

 private:
  struct ManualPass {
    playback::Slot slot;
    double time;
  };

  playback::Playback& playback_;
  playback::Slot passReceiver_;
  playback::Vec3 passDirection_;
  playback::Slot decidingAthlete_, manualPasser_;
  std::vector<ManualPass> manualPasses_;

  playback::Character& characterAt(playback::Slot slot) const { return playback_.characters[slot]; }
  void reactToBallAction(const playback::Action& action);
  void reactToRestart(const playback::Action& action);
  void reactToPass(const playback::Action& action);
  void scheduleGlancesBeforeTouch(const playback::Action& action);
  void scheduleGlancesBeforeNextAction(const playback::Action& next);
  void scanUntilNextAction(const playback::Action& action, double from, bool canLookAround);
  void scan(playback::Slot slot, double from, double until);
  void lookAtTarget(const playback::Action& action, double start, double length);
  void peek(playback::Slot slot, IKType type, int target, double start, double length);
  void peekBall(playback::Slot slot, double start, double length);
};

}  // namespace club::match
