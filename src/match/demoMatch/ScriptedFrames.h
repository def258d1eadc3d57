// Reads the frames of a scripted match from clips in data/matchClips. Each step of a clip contains events and
// positions. Athletes without a position stand still.
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// `after` is the number of seconds since the previous step. Athletes are given by their slots, and points by
// x and z. At a shot or a choice, the clip waits until `resume` is called with the outcome.
#pragma once

#include <deque>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

enum class Cue { None, Goal, Pass, LongPass, Catch, Shoot, Commentary, End };

class ScriptedFrames : public playback::FrameSource {
 public:
  explicit ScriptedFrames(const match::MatchInfoModel& info);

  // Starts a clip. `clock` is the match time at its start, in simulated seconds (90 per half).
  void load(const Value& clip, double clock);
  // Plays `outcome`, whose times count from now, and then continues the clip.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  playback::MatchFrame standing() const;

  std::vector<playback::MatchFrame> advance(double shownTime) override;

 private:
  playback::MatchFrame lastFrame_;
  playback::KeyFrame keyFrame_;
  std::deque<playback::MatchFrame> outcomeFrames_;
  std::deque<Value> steps_;
  bool isWaitingForOutcome_ = false;

  playback::MatchFrame makeFrame(const Value& step);
};

}  // namespace club::demoMatch
