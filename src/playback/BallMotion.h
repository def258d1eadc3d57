// The ball as it is shown. In play it flies from touch to touch, more evenly than the simulator moves it; a
// shot that is over flies on by itself, until it lies still.
#pragma once

#include <optional>
#include <vector>

#include "playback/BallAction.h"

namespace club::playback {

// Where the free ball meets grass, net or board.
struct BallContact {
  GoalCollider collider = GoalCollider::Invalid;  // Invalid is the grass
  Vec3 position;
  Vec3 horizontalDirection;
  double horizontalSpeedMag = 0, verticalSpeed = 0;
  bool isGoal = false;  // it follows a shot that scored
};

// How the ball flies during an action.
struct BallFlight {
  Vec3 rotationAxis;
  double rotationRate = 0;
  std::optional<double> verticalInitialSpeed{};
  double gravity = 0;
  std::optional<Vec3> bezierPoint{};  // from the start; the end lies at the action's
  struct Bounce {
    double timeRatio = 0, distanceFraction = 0, firstSpeed = 0, secondSpeed = 0;
  };
  std::optional<Bounce> bounce{};
  double dribbleAcceleration = 0;
};

struct BallMotion {
  Vec3 position;
  BallFlight flight;  // of the action under way

  bool isFreeFlying = false;
  bool isGoal = false;
  Vec3 velocity;

  void place(Vec3 at);  // in play
  void freeFly(Vec3 startVelocity, bool afterGoal);
  // Flies on for some time. Nets, boards and grass throw it back as BallPhysics says; the nets it hit are
  // told.
  std::vector<BallContact> advance(double seconds);

 private:
  std::optional<BallContact> flyToContact(double& seconds);
};

}  // namespace club::playback
