// The ball's position on screen, and how it bounces off the grass, nets and boards
#pragma once

#include <optional>
#include <vector>

#include "playback/BallAction.h"

namespace club::playback {

struct BallContact {
  GoalCollider collider = GoalCollider::Invalid;  // `Invalid` means the grass
  Vec3 position;
  Vec3 horizontalDirection;
  double horizontalSpeedMag = 0, verticalSpeed = 0;
  bool isGoal = false;
};

struct BallFlight {
  Vec3 rotationAxis;  // the rotation is only for the engine, which shows how the ball spins
  double rotationRate = 0;
  std::optional<double> initialVerticalSpeed{};
  double gravity = 0;
  std::optional<Vec3> bezierControlFromStart{};
  struct Bounce {
    double timeFraction = 0, distanceFraction = 0, initialUpwardSpeed = 0, upwardSpeedAfterBounce = 0;
  };
  std::optional<Bounce> bounce{};
  double dribbleAcceleration = 0;  // only for the engine
};

struct BallMotion {
  Vec3 position;
  BallFlight flight;

  bool isInFreeFlight = false;
  bool isGoal = false;
  Vec3 velocity;

  void place(Vec3 newPosition);
  void freeFly(Vec3 startVelocity, bool isAfterGoal);
  std::vector<BallContact> advance(double seconds);

 private:
  std::optional<BallContact> flyToContact(double& secondsLeft);
};

}  // namespace club::playback
