// Decides how the match continues at a stoppage, at a shot, or when the player can choose. The match waits
// until its frame source gets an answer (`Simulation::answer`).
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct MatchDirector {
  virtual ~MatchDirector() = default;

  // Called before the listeners, so that their cut scenes can use the positions at the next restart.
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // These functions are called after the listeners.
  virtual void shot(const Action&) = 0;
  virtual void onChoiceOffered(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }
  virtual bool hasCountdown() { return true; }
  virtual void cue(int) {}
  virtual void onCutScenesOver() {}
  virtual void onReplayOver() {}
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
