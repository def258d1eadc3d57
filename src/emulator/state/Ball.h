// The ball: where it is, who has it, how it flies, and the outcome that was decided for it.
#pragma once

#include <optional>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/BallTask.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;
struct Match;

struct Flight {
  Time startTime = 0;
  Vec2 startPosition{}, targetPosition{};
  Vec2 direction{};
  double distance = 0;
  double deceleration = 0;
  Time duration = 0;
  double startSpeed = 0, targetSpeed = 0;
  PassType type = PassType::Ground;
};

struct Ball {
  Match* match = nullptr;
  Vec2 position{};
  double height = 0;

  // The athlete who plays the ball. His own `hasBall` can differ: a dribbler who is about to be robbed drops
  // it one frame earlier and stays the owner until the tackle.
  Athlete* owner = nullptr;
  bool isFree = false;  // rolls without an owner or a target
  Flight flight{};
  Objective objective = Objective::Free;

  Athlete* lastTouchAthlete = nullptr;
  Athlete* preTouchAthlete = nullptr;  // the other athlete who touched it before him
  Vec2 outOfFieldPoint{};

  BallTask nextTask{};

  // This frame's ball frame for the host.
  BallOutput output = BallOutput::Silent;
  const Clip* outputAnimation = nullptr;
  const Athlete* outputOwner = nullptr;
  BallOutput nextOutput = BallOutput::Silent;  // an extra frame 0.1 s later: only ShootPause
  Vec2 nextPosition{};
  double nextHeight = 0;

  template <class Task>
  Task* taskAs() {
    return std::get_if<Task>(&nextTask);
  }
  template <class Task>
  const Task* taskAs() const {
    return std::get_if<Task>(&nextTask);
  }
  // A shot that the goalkeeper turns away, from the moment it was decided.
  bool isParried() const {
    const auto* shot = taskAs<ShootAndSaveTask>();
    return shot && shot->isBounced;
  }

  // The pass under way, whether it will be intercepted or not.
  PassTask* anyPass() {
    if (auto* intercepted = taskAs<PassAndInterceptTask>()) return intercepted;
    return taskAs<PassTask>();
  }
  const PassTask* anyPass() const { return const_cast<Ball*>(this)->anyPass(); }
};

}  // namespace emulator
