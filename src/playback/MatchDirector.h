// Makes the decisions for which a match waits: at a stoppage, before a shot, and when the player can choose
// an action. A simulated match continues after `Simulation::answer`.
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct MatchDirector {
  virtual ~MatchDirector() = default;

  // Called before the listeners. A simulated match must answer a stoppage here, because the listeners' cut
  // scenes need the positions at the next restart.
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // `onShotOffered` and `onChoiceOffered` are called after the listeners.
  virtual void onShotOffered(const Action&) = 0;
  virtual void onChoiceOffered(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }
  virtual bool hasCountdown() { return true; }
  virtual void onCue(int) {}
  virtual void onCutScenesOver() {}
  virtual void onReplayOver() {}
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
