// Who answers when a match stops: one object for each kind of match (simulated, tutorial, hero match).
//
// The match stands until the source of its frames has its answer (`Simulation::answer`).
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct Course {
  virtual ~Course() = default;

  // Before the listeners are told, so that play goes on being computed: cut scenes ask where everybody will
  // stand.
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // After they were told.
  virtual void shot(const Action&) = 0;
  virtual void onManualOffer(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }  // may the player choose that?
  virtual bool hasCountdown() { return true; }             // does his time run out?
  virtual void cue(int) {}                                 // of a scripted clip
  virtual void onDeadBallOver() {}
  virtual void onPlaybackOver() {}
  // After a shot, in seconds
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
