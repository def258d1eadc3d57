// Shows a match: plays its frames by match time, moves the 22, the ball and the camera, and tells the
// listeners what happens. It stands where a 3D engine would play the match, and knows no screen.
//
//   Playback playback(source, course, listeners);
//   playback.advance(seconds, realSeconds);   // every frame of the host
//
// Match time stands while somebody holds it (`freeze`), while a replay runs, and while the match waits for an
// answer.
#pragma once

#include <optional>

#include "playback/Course.h"
#include "playback/CutScenePlayer.h"
#include "playback/FramePlayer.h"
#include "playback/Replays.h"
#include "playback/WorldCamera.h"

namespace club::playback {

class Playback {
 public:
  Playback(FrameSource& source, Course& course, Listeners& listeners);

  // What is on screen
  LiveMatch live;
  Characters characters{};
  BallMotion ball;
  WorldCamera camera;
  CutScenePlayer cutScenes;
  Replays replays;

  void advance(double seconds, double realSeconds);
  template <class... P, class... A>
  void tell(void (MatchListener::*what)(P...), const A&... about) const {
    listeners_.tell(what, about...);
  }

  // ---- Match time ----

  void matchOpening();  // until then the match waits behind the line-ups
  void freeze() { isHeld_ = true; }
  void freeze(double seconds);  // ends by itself, but never an open hold
  void unfreeze();
  bool isFrozen() const { return isHeld_ || heldTime_ > 0; }
  // Breaks are played at normal speed, and count as fast forward all the same: they have no cut scenes.
  void startFastForward(double multiple) { isFast_ = true, multiple_ = multiple; }
  void stopFastForward() { isFast_ = false, multiple_ = 1; }
  bool isInFastForward() const { return isFast_; }
  double timeScaleMultiple() const { return multiple_; }

  void stopMatch() { isOver_ = true; }  // for good; replays go on
  void destroy();                       // the scene is left: from now on nothing is told

  // ---- What is on screen, be it the match or a replay ----

  double shownTime() const { return shownPlayer().time(); }
  const Action* peekNextAction(Slot slot) const { return shownPlayer().nextAction(slot); }

  // ---- Coming up, as far as it is known ----

  const MatchFrame* peekNormalPlayOn() const;  // where everybody will stand at the next restart
  Slot peekBallHandlerOnNormalPlayOn() const;  // who will take it

 private:
  FrameSource& source_;
  Course& course_;
  Listeners& listeners_;
  FramePlayer player_;
  std::optional<MatchFrame> restart_;  // held until all holds are let go
  bool hasStarted_ = false, isOpen_ = false, hasPlayed_ = false, isOver_ = false;
  bool isHeld_ = false, isFast_ = false;
  bool isShotOpen_ = false;  // until its outcome is known
  double heldTime_ = 0, multiple_ = 1;

  const FramePlayer& shownPlayer() const { return replays.isPlaying() ? replays.player() : player_; }
  bool isWaiting() const { return isOver_ || !isOpen_ || isFrozen() || replays.isPlaying(); }
  void fetch();
  void reportShot();
  void playFor(double seconds);
  void take(MatchFrame frame);
  void applyKeyFrame(const KeyFrame& frame);
  void playOn();
  void play(MatchFrame frame);
  void ask(const Prompt& prompt);
};

}  // namespace club::playback
