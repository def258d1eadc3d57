// Calculates how passes and shots fly, and how the ball bounces.
#pragma once

#include "playback/BallMotion.h"

namespace club::playback {

inline constexpr double gravity = 9.8;
inline constexpr double shootBallGravity = 19.6;       // so that shots rise and fall faster than passes
inline constexpr double horizontalDeceleration = 0.5;  // in m/s^2

// ---- During play ----

BallFlight initBallAction(const BallAction& action);
Vec3 positionAt(double time, const BallAction& action, const BallFlight& flight);
BallPassType decideInterDribblePassType(Vec3 start, Vec3 end);

// ---- Free flight ----

Vec3 velocityAtShotEnd(const ShotFlight& shot);
Vec3 velocityAfterParry(Vec3 ball, Vec3 keeperStart);

struct BallBounce {
  double horizontalSpeed = 0;
  Vec3 horizontalDirection;
  double verticalSpeed = 0;
};
BallBounce bounceAfter(const BallContact& contact);

}  // namespace club::playback
