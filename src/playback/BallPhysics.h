// The numbers that shape the ball's flight: how a pass or shot leaves the foot, how it flies on once a shot
// is over, and how it comes off nets, boards and grass. Nothing is drawn by lot: the same ball always flies
// the same.
#pragma once

#include "playback/BallMotion.h"

namespace club::playback {

inline constexpr double gravity = 9.8;
inline constexpr double shootBallGravity = 19.6;  // shots drop sooner, so they may rise more steeply
inline constexpr double groundDrag = 0.5;         // m/s^2 that a free ball loses on its way

// ---- It is played ----

BallFlight initBallAction(const BallAction& action);  // nothing special for touches of a dribble
Vec3 positionAt(double time, const BallAction& action, const BallFlight& flight);  // no farther than its end
// Between two touches the dribbler kicks it ahead.
BallPassType decideInterDribblePassType(Vec3 start, Vec3 end);

// ---- It flies on by itself ----

Vec3 velocityAfterShot(const ShotFlight& shot);
Vec3 velocityAfterSave(Vec3 ball, Vec3 keeperStart);  // parried past the post

struct BallBounce {
  double horizontalSpeed = 0;
  Vec3 horizontalDirection;
  double verticalSpeed = 0;
};
BallBounce bounceOff(const BallContact& contact);

}  // namespace club::playback
