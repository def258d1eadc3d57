// Shows a match: plays its frames by match time, moves the 22, the ball and the camera, and tells the
// listeners what happens. It stands where a 3D engine would play the match, and knows no screen.
//
//   Playback playback(source, course, listeners);
//   playback.advance(seconds, realSeconds);   // every frame of the host
//
// Match time stands while somebody holds it (`freeze`), while a replay runs, and while the match waits for an
// answer.
#pragma once

#include <deque>
#include <memory>

#include "playback/BallMotion.h"
#include "playback/Character.h"
#include "playback/Course.h"
#include "playback/CutScenePlayer.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"
#include "playback/WorldCamera.h"

namespace club::playback {

class Playback {
 public:
  Playback(FrameSource& source, Course& course, Listeners& listeners);
  ~Playback();

  // What is on screen
  LiveMatch live;
  PerSlot<Character, characterCount> characters{};
  BallMotion ball;
  WorldCamera camera;
  CutScenePlayer cutScenes;

  void advance(double seconds, double realSeconds);

  // ---- Match time ----

  void matchOpening();          // play begins: before, the match waits behind the line-ups
  void freeze();                // until `unfreeze`
  void freeze(double seconds);  // never shortens an open hold
  void unfreeze();
  bool isFrozen() const;
  void startFastForward(double multiple);
  void stopFastForward();
  bool isInFastForward() const { return multiple_ != 1; }
  double timeScaleMultiple() const { return multiple_; }
  void stop();  // for good: nothing is told any more

  // ---- Coming up ----

  // What an athlete will do after his present action, as far as it is known; nothing at a manual choice.
  const Action* peekNextAction(Slot slot) const;
  // The next restart: where everybody will stand, where the ball will lie, and who will take it.
  const MatchFrame* peekNormalPlayOn() const;
  Slot peekBallHandlerOnNormalPlayOn() const;

  // ---- Replays ----

  void startRecording(double startTime, double length, MatchEventType startEvent);
  void stopRecording(bool asHighlight);  // the highlights count from 0
  void startPlayback();                  // makes the clip ready: `initPlaybackClip`
  void startPlaybackMatchHighlights(int index);
  void startPlaybackClip(double fromTime);  // one loop
  void stopPlayback(double delay,
                    bool isLastLoop);  // real seconds; a later stop takes the place of one that waits
  bool inPlaybackMode() const;
  bool inRecordMode() const;

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
  double multiple_ = 1;
};

}  // namespace club::playback
