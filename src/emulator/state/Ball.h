// The ball: its position, owner and flight, and its next event, such as a tackle or a catch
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

  // The athlete who controls the ball, or null. If an opponent is about to tackle or foul him, the owner's
  // `hasBall` becomes false one frame before the contact.
  Athlete* owner = nullptr;
  bool isFree = false;  // the ball rolls without an owner or a target
  Flight flight{};
  Objective objective = Objective::Free;

  Athlete* lastTouchAthlete = nullptr;
  Athlete* preTouchAthlete = nullptr;  // touched the ball before `lastTouchAthlete`
  Vec2 outOfFieldPoint{};

  BallTask nextTask{};

  // The ball's event in this frame
  BallOutput output = BallOutput::Silent;
  const Clip* outputAnimation = nullptr;
  const Athlete* outputOwner = nullptr;
  BallOutput nextOutput = BallOutput::Silent;  // a second event, 0.1 s later; only used for ShootPause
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
  // Returns whether the goalkeeper will parry the current shot, or has just parried it.
  bool willBeParried() const {
    const auto* shot = taskAs<ShootAndSaveTask>();
    return shot && shot->isBounced;
  }

  // Returns the current pass, even if an opponent will intercept the ball.
  PassTask* currentPass() {
    if (auto* intercepted = taskAs<PassAndInterceptTask>()) return intercepted;
    return taskAs<PassTask>();
  }
  const PassTask* currentPass() const { return const_cast<Ball*>(this)->currentPass(); }
};

}  // namespace emulator
