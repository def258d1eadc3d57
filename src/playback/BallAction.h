// The ball's movement between two touches. `FramePlayer` creates each `BallAction` from the touches in the
// frames.
#pragma once

#include <optional>

#include "playback/MatchFrame.h"

namespace club::playback {

struct ShotFlight {
  Slot shooter;
  double startTime = 0, endTime = 0;
  // The shot follows a quadratic Bezier curve. Only x and z of the control point are used.
  Vec3 startPoint, projectedControlPoint, endPoint;
  ShootResult shootResult = ShootResult::Goal;
};

struct PassFlight {
  BallPassType passType = BallPassType::PassGroundStraight;
  double startTime = 0, endTime = 0;
  Vec3 startPosition, endPosition;
};

struct BallAction {
  BallActionType type = BallActionType::Dribble;
  Slot slot;  // the athlete who plays the ball
  double startTime = 0, endTime = 0;
  Vec3 start, end;
  std::optional<PassFlight> pass{};
  std::optional<ShotFlight> shot{};

  double time() const { return endTime - startTime; }
};

// The part of a match that a replay shows.
struct PlaybackClip {
  double startTime = 0;
  // The restart before the goal, or open play if the recording doesn't go back to the restart
  MatchEventType startEvent = MatchEventType::Invalid;
  std::optional<PassFlight> lastPass{};
  double shootStartTime = 0;
};

}  // namespace club::playback
