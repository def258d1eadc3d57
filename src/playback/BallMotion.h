// The ball as it is shown. During play it moves from touch to touch, more smoothly than in the simulator.
// After a shot it flies on freely until it comes to rest.
#pragma once

#include <optional>
#include <vector>

#include "playback/BallAction.h"

namespace club::playback {

// A free ball that touches the grass, a net or a board.
struct BallContact {
  GoalCollider collider = GoalCollider::Invalid;  // `Invalid` means the grass
  Vec3 position;
  Vec3 horizontalDirection;
  double horizontalSpeedMag = 0, verticalSpeed = 0;
  bool isGoal = false;  // whether the shot before was a goal
};

// How the ball flies during a `BallAction`
struct BallFlight {
  Vec3 rotationAxis;
  double rotationRate = 0;
  std::optional<double> verticalInitialSpeed{};
  double gravity = 0;
  std::optional<Vec3> bezierPoint{};  // control point relative to the start
  struct Bounce {
    double timeRatio = 0, distanceFraction = 0, firstSpeed = 0, secondSpeed = 0;
  };
  std::optional<Bounce> bounce{};
  double dribbleAcceleration = 0;
};

struct BallMotion {
  Vec3 position;
  BallFlight flight;  // of the current action

  bool isFreeFlying = false;
  bool isGoal = false;
  Vec3 velocity;

  void place(Vec3 at);  // for a ball in play
  void freeFly(Vec3 startVelocity, bool afterGoal);
  // Moves a free ball. It bounces off nets, boards and grass as `BallPhysics.h` defines. Returns the
  // contacts.
  std::vector<BallContact> advance(double seconds);

 private:
  std::optional<BallContact> flyToContact(double& seconds);
};

}  // namespace club::playback
