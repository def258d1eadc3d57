// The ball's movement on screen during a dribble, a pass or a shot
#pragma once

#include <optional>

#include "playback/MatchFrame.h"

namespace club::playback {

struct ShotFlight {
  Slot shooter;
  double startTime = 0, endTime = 0;
  // A quadratic Bezier curve. The control point's height isn't used.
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
  Slot slot;
  double startTime = 0, endTime = 0;
  Vec3 start, end;
  std::optional<PassFlight> pass{};
  std::optional<ShotFlight> shot{};

  double duration() const { return endTime - startTime; }
};

}  // namespace club::playback
