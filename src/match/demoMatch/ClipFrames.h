// The frames of a scripted match. They come from clips in data/matchClips instead of the simulator. A clip
// lists step by step what happens and where everybody is. Athletes that aren't listed stand still.
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// `after` is the number of seconds since the step before. Athletes are named by their slots. Points are x and
// z on the pitch. At a shot or a choice the clip waits until `resume` is called with the outcome.
#pragma once

#include <deque>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// Messages of a clip to its course
enum class Cue { None, Goal, Pass, LongPass, Catch, Shoot, Commentary, End };

class ClipFrames : public playback::FrameSource {
 public:
  // At first everybody is in position for a kick-off.
  explicit ClipFrames(const match::MatchInfoModel& info);

  // `clock`: the match's clock at the start of the clip, in seconds of play
  void load(const Value& clip, double clock);
  // Continues the clip. The frames of the outcome come first, with times from now on.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  playback::MatchFrame standing() const;  // an empty frame that can be filled for an outcome

  std::vector<playback::MatchFrame> advance(double shownTime) override;

 private:
  playback::MatchFrame lastFrame_;
  playback::KeyFrame state_;
  std::deque<playback::MatchFrame> outcomeFrames_;
  std::deque<Value> steps_;
  bool isWaiting_ = false;

  playback::MatchFrame frameOf(const Value& step);
};

}  // namespace club::demoMatch
