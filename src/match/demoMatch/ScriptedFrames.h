// Reads the frames of a scripted match from clips in data/matchClips. A clip is a list of steps. Each step
// contains events and new positions. Athletes without a new position stand still.
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// `after` is the number of seconds since the previous step. Athletes are identified by slot, such as 12.
// Points are [x, z]. At a shot or a choice, the clip waits until `resume` is called with the outcome.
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
  // Plays `outcome` and then continues the clip. Times in `outcome` are relative to now.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  playback::MatchFrame standingFrame() const;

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
