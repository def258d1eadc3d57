// Turns everybody's head toward what matters to him: the ball while he waits; goal and team-mates on a
// dribble; the receiver, the goal or a rival, and then the ball, just before he plays or gets it.
#pragma once

#include <vector>

#include "playback/Playback.h"

namespace club::match {

// What a look aims at besides athletes, who have their slots. The solver knows them by these numbers.
namespace IKTargetId {
inline constexpr int Default = -1, Gate = 200, Ball = 8000;
}

enum class IKType { None = -1, EndIK, StareBall, PeekPlayer, PeekGate, PeekBall };

class HeadIKHandler final : public playback::MatchListener {
 public:
  explicit HeadIKHandler(playback::Playback& screen) : screen_(screen) {}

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

  playback::Playback& screen_;
  playback::Slot currentCatcher_;                 // of the pass under way
  playback::Vec3 passDirection_;                  // of the last one
  playback::Slot decidingPlayer_, manualPasser_;  // for whom the player chooses, and once it was a pass
  std::vector<ManualPass> manualPasses_;          // to be told from others in a replay

  playback::Character& of(playback::Slot slot) const { return screen_.characters[slot]; }
  void startWithBall(const playback::Action& action);
  void restart(const playback::Action& action);
  void pass(const playback::Action& action);
  void approachContact(const playback::Action& action);
  void prepareFor(const playback::Action& next);
  void scanUntilNextAction(const playback::Action& action, double from, bool isFree);
  void scan(playback::Slot slot, double from, double until);
  void lookBeforeContact(const playback::Action& action, double start, double length);
  void peek(playback::Slot slot, IKType type, int target, double start, double length);
  void peekBall(playback::Slot slot, double start, double length);
};

}  // namespace club::match
