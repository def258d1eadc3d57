// Reads the frames of a scripted match from clips in data/matchClips. Each step of a clip contains events and
// positions. Athletes without a position stand still.
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// `after` is the number of seconds since the previous step. Numbers of athletes are their slots. Points are x
// and z on the pitch. At a shot or a choice, the clip waits until `resume` is called with the outcome.
#pragma once

#include <deque>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// Signals in a clip, to which the scripted match reacts
enum class Cue { None, Goal, Pass, LongPass, Catch, Shoot, Commentary, End };

class ClipFrames : public playback::FrameSource {
 public:
  // At first, everybody is in position for a kick-off.
  explicit ClipFrames(const match::MatchInfoModel& info);

  // `clock` is the time on the match's clock when the clip starts, in seconds of play: 90 for a half.
  void load(const Value& clip, double clock);
  // Continues the clip after a shot or a choice. First plays the frames in `outcome`, whose times are
  // relative to the current time.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  // A frame with everybody's current position, from which a caller can build an outcome
  playback::MatchFrame standing() const;

  std::vector<playback::MatchFrame> advance(double shownTime) override;

 private:
  playback::MatchFrame lastFrame_;
  playback::KeyFrame keyFrame_;
  std::deque<playback::MatchFrame> outcomeFrames_;
  std::deque<Value> steps_;
  bool isWaiting_ = false;

  playback::MatchFrame makeFrame(const Value& step);
};

}  // namespace club::demoMatch
