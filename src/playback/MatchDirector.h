// Makes the decisions for which a match waits, such as the aim of a shot.
#pragma once

#include "playback/MatchFrame.h"

namespace club::playback {

struct MatchDirector {
  virtual ~MatchDirector() = default;

  // Called before the listeners
  virtual void onKeyFrame(const KeyFrame&) = 0;
  // Called after the listeners
  virtual void onShotPrompt(const Action&) = 0;
  virtual void onChoicePrompt(const Action&) = 0;

  virtual bool allows(ManualOperateType) { return true; }
  virtual bool hasShotCountdown() { return true; }
  virtual void onCue(int) {}
  virtual void onCutScenesEnd() {}
  virtual void onReplayEnd() {}
  virtual double getStopPlaybackDelay(bool inSlowMotion) { return inSlowMotion ? 0.2 : 0.5; }
};

}  // namespace club::playback
