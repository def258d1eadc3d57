// One way of the ball: from a touch to the next. The playback makes them of the touches in the frames.
#pragma once

#include <optional>

#include "playback/MatchFrame.h"

namespace club::playback {

struct ShotFlight {
  Slot shooter;
  double startTime = 0, endTime = 0;
  Vec3 startPoint, projectedControlPoint, endPoint;  // a quadratic Bezier curve; x and z of the control point
  ShootResult shootResult = ShootResult::Goal;
};

struct PassFlight {
  BallPassType passType = BallPassType::PassGroundStraight;
  double startTime = 0, endTime = 0;
  Vec3 startPosition, endPosition;
};

struct BallAction {
  BallActionType type = BallActionType::Dribble;
  Slot slot;  // who plays it
  double startTime = 0, endTime = 0;
  Vec3 start, end;
  std::optional<PassFlight> pass{};
  std::optional<ShotFlight> shot{};

  double time() const { return endTime - startTime; }
};

// What a replay shows.
struct PlaybackClip {
  double startTime = 0;
  MatchEventType startEvent = MatchEventType::Invalid;  // the restart, or open play if it lies further back
  std::optional<PassFlight> lastPass{};
  double shootStartTime = 0;
};

}  // namespace club::playback
