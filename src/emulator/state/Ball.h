// The state of the ball: position, owner, flight, and next event
#pragma once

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

  // Just before a tackle or foul, `owner->hasBall` is false.
  Athlete* owner = nullptr;
  bool isFree = false;
  Flight flight{};
  Objective objective = Objective::Free;

  Athlete* lastTouchAthlete = nullptr;
  Athlete* preTouchAthlete = nullptr;  // the last toucher before `lastTouchAthlete`
  Vec2 outOfFieldPoint{};

  BallTask nextTask{};

  BallOutput output = BallOutput::Silent;
  const Clip* outputAnimation = nullptr;
  const Athlete* outputOwner = nullptr;
  BallOutput nextOutput = BallOutput::Silent;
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
  bool shotEndsInParry() const {
    const auto* shot = taskAs<ShootAndSaveTask>();
    return shot && shot->isBounced;
  }

  PassTask* currentPass() {
    if (auto* pass = taskAs<PassAndInterceptTask>()) return pass;
    return taskAs<PassTask>();
  }
  const PassTask* currentPass() const { return const_cast<Ball*>(this)->currentPass(); }
};

}  // namespace emulator
