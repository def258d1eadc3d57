// The physics of the ball: how passes and shots fly, and how the ball bounces off nets, boards and grass.
// Contains no random numbers, so a replay shows the same flight.
#pragma once

#include "playback/BallMotion.h"

namespace club::playback {

inline constexpr double gravity = 9.8;
inline constexpr double shootBallGravity = 19.6;   // shots fall faster, so they can rise more steeply
inline constexpr double groundDeceleration = 0.5;  // in m/s^2: how fast a free ball slows down

// ---- During play ----

// Computes how the ball flies during an action. Returns default values if the action has neither a pass nor a
// shot.
BallFlight initBallAction(const BallAction& action);
// Returns the ball's position during an action, or the final position if the action is over.
Vec3 positionAt(double time, const BallAction& action, const BallFlight& flight);
// Returns how the ball moves between two touches of a dribble.
BallPassType decideInterDribblePassType(Vec3 start, Vec3 end);

// ---- Free flight ----

Vec3 velocityAfterShot(const ShotFlight& shot);
// Returns the velocity of a parried ball, which goes wide of the post.
Vec3 velocityAfterSave(Vec3 ball, Vec3 keeperStart);

struct BallBounce {
  double horizontalSpeed = 0;
  Vec3 horizontalDirection;
  double verticalSpeed = 0;
};
BallBounce bounceOff(const BallContact& contact);

}  // namespace club::playback
