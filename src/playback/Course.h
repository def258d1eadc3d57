// Decides what happens when a match stops. Simulated matches, a new player's first match and hero matches
// each have a class.
//
// The match waits until its frame source has an answer (`Simulation::answer`).
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct Course {
  virtual ~Course() = default;

  // Called before the listeners, so that the simulator can continue. Cut scenes need to know the positions at
  // the restart.
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // `shot` and `onManualOffer` are called after the listeners.
  virtual void shot(const Action&) = 0;
  virtual void onManualOffer(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }  // whether the player may make this choice
  virtual bool hasCountdown() { return true; }  // whether the player's time for a choice is limited
  virtual void cue(int) {}                      // called for cues in a scripted clip
  virtual void onDeadBallOver() {}
  virtual void onPlaybackOver() {}
  // The delay before a replay stops after a shot, in seconds.
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
