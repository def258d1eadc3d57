// Adds arm gestures to the athletes' movements, for instance when a receiver calls for the ball.
#pragma once

#include "playback/Playback.h"

namespace club::match {

class UpperBodyLayerHandler final : public playback::MatchListener {
 public:
  explicit UpperBodyLayerHandler(playback::Playback& playback) : playback_(playback) {}

  void onNewActionStart(const playback::Action& action) override;
  void onFirstTouchBall(const playback::Action& action) override;
  void onLastTouchBall(const playback::Action& action) override;
  void onAthleteSkill(const playback::SkillCast& skill) override;
  void onShootBallEnds(const playback::ShotFlight& shot) override;

 private:
  playback::Playback& playback_;
  playback::Slot ballHandler_, previousBallHandler_;
  playback::Slot ballWinner_;

  playback::Character& characterAt(playback::Slot slot) const { return playback_.characters[slot]; }
  double angleTo(playback::Slot from, playback::Slot to) const;  // positive if `to` is on the right
  bool canBeChallenged(playback::Slot attacker) const;
  void fendOffAfterSteal(const playback::Action& action);
  void reactToBallAction(const playback::Action& action);
  void reactToTouch(playback::Slot slot);
  void playDuelGestures(playback::Slot defender, playback::Slot attacker);
  void fendOffDefender(playback::Slot attacker, bool onRight);
};

}  // namespace club::match
