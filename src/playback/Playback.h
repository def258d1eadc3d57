// Plays a match on screen, and reports its events to the listeners.
//
//   Playback playback(source, director, listeners);
//   playback.advance(seconds, realSeconds);  // whenever the screen is updated
#pragma once

#include <optional>

#include "playback/CutScenePlayer.h"
#include "playback/FramePlayer.h"
#include "playback/MatchDirector.h"
#include "playback/Replays.h"
#include "playback/WorldCamera.h"

namespace club::playback {

class Playback {
 public:
  Playback(FrameSource& source, MatchDirector& director, Listeners& listeners);

  // ---- What is on screen ----
  LiveMatch live;
  Characters characters{};
  BallMotion ball;
  WorldCamera camera;
  CutScenePlayer cutScenes;
  Replays replays;

  void advance(double seconds, double realSeconds);
  template <class... P, class... A>
  void notify(void (MatchListener::*event)(P...), const A&... arguments) const {
    listeners_.notify(event, arguments...);
  }

  // ---- Match time ----

  void endPreMatch();  // ends the presentation of the teams, so that the match can begin
  void freeze() { isFrozenIndefinitely_ = true; }
  void freeze(double seconds);
  void unfreeze();
  bool isFrozen() const { return isFrozenIndefinitely_ || frozenSecondsLeft_ > 0; }
  void startFastForward(double multiple) { isFastForwarding_ = true, fastForwardFactor_ = multiple; }
  void stopFastForward() { isFastForwarding_ = false, fastForwardFactor_ = 1; }
  bool isInFastForward() const { return isFastForwarding_; }
  double fastForwardFactor() const { return fastForwardFactor_; }

  void stopMatch() { isOver_ = true; }  // doesn't stop replays
  void destroy();

  // ---- What is on screen, in the match or in a replay ----

  double shownTime() const { return shownFramePlayer().time(); }
  AthleteId athleteIdAt(Slot slot) const {
    return replays.isPlaying() && slot.isAthlete() ? replays.athleteIdAt(slot) : live.athleteIdAt(slot);
  }
  const Action* peekNextAction(Slot slot) const { return shownFramePlayer().nextAction(slot); }

  // ---- The next frames, as far as they are known ----

  const MatchFrame* peekRestart() const;
  Slot peekBallHandlerOnNormalPlayOn() const;

 private:
  FrameSource& source_;
  MatchDirector& director_;
  Listeners& listeners_;
  FramePlayer framePlayer_;
  std::optional<MatchFrame> pendingRestartFrame_;
  bool hasStarted_ = false, hasPreMatchEnded_ = false, hasKickedOff_ = false, isOver_ = false;
  bool isFrozenIndefinitely_ = false, isFastForwarding_ = false;
  bool isShotResultPending_ = false;
  double frozenSecondsLeft_ = 0, fastForwardFactor_ = 1;

  const FramePlayer& shownFramePlayer() const {
    return replays.isPlaying() ? replays.framePlayer() : framePlayer_;
  }
  bool isLivePlayHalted() const { return isOver_ || !hasPreMatchEnded_ || isFrozen() || replays.isPlaying(); }
  template <class... P, class... A>
  void tellDirector(void (MatchDirector::*event)(P...), const A&... arguments) {
    runSafely("match director", [&] { (director_.*event)(arguments...); });
  }
  void fetch();
  void reportShotResult();
  void advanceMatch(double seconds);
  void process(MatchFrame frame);
  void applyKeyFrame(const KeyFrame& frame);
  void playRestartFrame();
  void play(MatchFrame frame);
  void ask(const Prompt& prompt);
};

}  // namespace club::playback
