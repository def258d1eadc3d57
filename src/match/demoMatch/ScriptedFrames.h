// Plays a scripted match from the steps in data/matchClips, such as:
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// Here, the athlete in slot 12 shoots two seconds after the previous step.
#pragma once

#include <deque>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

enum class Cue { None, Goal, Pass, LongPass, Catch, Shoot, Commentary, End };

class ScriptedFrames : public playback::FrameSource {
 public:
  explicit ScriptedFrames(const match::MatchInfoModel& info);

  // `clock` is the match time at the start of the clip, in simulated seconds.
  void load(const Value& clip, double clock);
  // Plays `outcome` and then continues the clip. Times in `outcome` are relative to now.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  playback::MatchFrame stillFrame() const;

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
