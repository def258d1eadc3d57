// Checks rules that every match must follow in every frame.
#pragma once

#include <cmath>
#include <string>

#include "emulator/TestMatch.h"
#include "emulator/match/states/MatchStates.h"

namespace emulator {

class Watch {
 public:
  explicit Watch(Match& match) : match_(match) {}

  // Returns the broken rule with its time, or an empty text.
  std::string complaint() {
    const std::string wrong = whatIsWrong();
    return wrong.empty() ? wrong
                         : wrong + " at " + std::to_string(seconds(match_.currentTime)) + " s, " +
                               stateName(match_.state);
  }

 private:
  static constexpr Time longestWait = 15_s;  // for a set piece, or for a planned result
  // m from the centre spot; a shot flies on until play ends, and some athletes wait beyond the touch line in
  // a shoot-out
  static constexpr double farthest = 1000;

  static bool isSound(Vec2 p) { return std::isfinite(p.x) && std::isfinite(p.y) && magnitude(p) < farthest; }

  std::string whatIsWrong() {
    const Ball& ball = match_.ball;
    if (!isSound(ball.position) || !std::isfinite(ball.height)) return "the ball is nowhere";
    int withBall = 0;
    std::string wrong;
    forEachAthlete(match_, [&](Athlete& athlete) {
      withBall += athlete.hasBall;
      if (!isSound(athlete.position)) wrong = athlete.name + " is nowhere";
      if (std::abs(magnitude(athlete.bodyDirection) - 1) > 1e-6) wrong = athlete.name + " has no direction";
      if (athlete.hasBall && &athlete != ball.owner) wrong = athlete.name + " has a ball that isn't his";
    });
    if (!wrong.empty()) return wrong;
    if (withBall > 1) return "two athletes have the ball";
    if (lasts(match_.isFrozen, frozenSince_)) return "a set piece is never played";
    if (lasts(ball.nextTask.index() != 0 && ball.nextTask.index() == task_, taskSince_))
      return "a planned outcome never happens";
    task_ = ball.nextTask.index();
    if (match_.looseBallRescueCount > 0) return "nobody took the ball";
    if (match_.errorCount > 0) return "something impossible happened";
    return {};
  }

  bool lasts(bool holds, Time& since) const {
    if (!holds) since = match_.currentTime;
    return match_.currentTime - since > longestWait;
  }

  Match& match_;
  Time frozenSince_ = 0, taskSince_ = 0;
  std::size_t task_ = 0;
};

}  // namespace emulator
