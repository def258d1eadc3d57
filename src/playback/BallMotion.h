// The ball on screen. It normally moves from touch to touch, more smoothly than in the simulator. After a
// shot that nobody catches, it flies freely.
#pragma once

#include <optional>
#include <vector>

#include "playback/BallAction.h"

namespace club::playback {

// The contact of a free ball with the grass, a net or a board
struct BallContact {
  GoalCollider collider = GoalCollider::Invalid;  // `Invalid` means the grass
  Vec3 position;
  Vec3 horizontalDirection;
  double horizontalSpeedMag = 0, verticalSpeed = 0;
  bool isGoal = false;  // true if the last shot was a goal
};

// How the ball flies during a `BallAction`
struct BallFlight {
  Vec3 rotationAxis;
  double rotationRate = 0;
  std::optional<double> initialVerticalSpeed{};
  double gravity = 0;
  std::optional<Vec3> bezierControlOffset{};  // control point relative to the start
  struct Bounce {
    double timeRatio = 0, distanceFraction = 0, firstSpeed = 0, secondSpeed = 0;
  };
  std::optional<Bounce> bounce{};
  double dribbleAcceleration = 0;
};

struct BallMotion {
  Vec3 position;
  BallFlight flight;  // the flight during the current action

  bool isFreeFlying = false;
  bool isGoal = false;
  Vec3 velocity;

  void place(Vec3 at);  // also ends a free flight
  void freeFly(Vec3 startVelocity, bool afterGoal);
  // Moves a free ball, which bounces off nets, boards and grass. Returns the contacts.
  std::vector<BallContact> advance(double seconds);

 private:
  std::optional<BallContact> flyToContact(double& seconds);
};

}  // namespace club::playback
