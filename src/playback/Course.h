// Decides what happens when a match stops. Each kind of match has its own class: simulated matches, the
// tutorial, hero matches.
//
// The match waits until its frame source has an answer (`Simulation::answer`).
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct Course {
  virtual ~Course() = default;

  // Called before the listeners, so that the simulator can continue: cut scenes need to know where everybody
  // will stand.
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // These are called after the listeners.
  virtual void shot(const Action&) = 0;
  virtual void onManualOffer(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }  // whether the player may choose this
  virtual bool hasCountdown() { return true; }  // whether the player's time for a choice is limited
  virtual void cue(int) {}                      // called for cues in a scripted clip
  virtual void onDeadBallOver() {}
  virtual void onPlaybackOver() {}
  // The delay before a replay stops after a shot, in seconds.
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
