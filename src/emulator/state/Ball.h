// The ball: its position, owner, flight, and the outcome that was decided for it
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

  // The athlete who plays the ball. His `hasBall` may differ: a dribbler who will lose the ball loses
  // `hasBall` one frame earlier, and stays the owner until the tackle.
  Athlete* owner = nullptr;
  bool isFree = false;  // rolls without an owner or a target
  Flight flight{};
  Objective objective = Objective::Free;

  Athlete* lastTouchAthlete = nullptr;
  Athlete* preTouchAthlete = nullptr;  // the other athlete who touched the ball before him
  Vec2 outOfFieldPoint{};

  BallTask nextTask{};

  // The ball's event in this frame
  BallOutput output = BallOutput::Silent;
  const Clip* outputAnimation = nullptr;
  const Athlete* outputOwner = nullptr;
  BallOutput nextOutput = BallOutput::Silent;  // an additional event 0.1 s later; only ShootPause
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
  // True if the goalkeeper parries the current shot, from the moment of the decision
  bool isParried() const {
    const auto* shot = taskAs<ShootAndSaveTask>();
    return shot && shot->isBounced;
  }

  // The current pass, even if it will be intercepted
  PassTask* anyPass() {
    if (auto* intercepted = taskAs<PassAndInterceptTask>()) return intercepted;
    return taskAs<PassTask>();
  }
  const PassTask* anyPass() const { return const_cast<Ball*>(this)->anyPass(); }
};

}  // namespace emulator
