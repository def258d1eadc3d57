// The frames of a scripted match. Where a simulator would compute them, they come from clips in
// data/matchClips: what happens, step by step, and who is where. Whoever isn't named stands still.
//
//   {"after": 2, "places": {"12": [4, 30]}, "ball": [4, 29], "shot": {"by": 12, "target": [2, 55]}}
//
// A step comes so many seconds after the one before; athletes go by their slots, points are x and z on the
// pitch. A shot and a choice hold the clip until somebody has settled what comes of them.
#pragma once

#include <deque>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"

namespace club::demoMatch {

// What a clip tells its course beside the play.
enum class Cue { None, Goal, Pass, LongPass, Catch, Shoot, Commentary, End };

class ClipFrames : public playback::FrameSource {
 public:
  // Everybody stands as for a kick-off until a clip says otherwise.
  explicit ClipFrames(const match::MatchInfoModel& info);

  void load(const Value& clip, double clock);  // seconds of play that the match's clock shows at its start
  // First comes the outcome of what was asked, at times from now on.
  void resume(std::vector<playback::MatchFrame> outcome = {});
  playback::MatchFrame standing() const;  // an empty frame for an outcome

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
