// The ball: where it is, who has it, how it flies, and the outcome that was decided for it. Its flight is a
// closed formula, a straight line with constant deceleration that starts and ends on frames.
#pragma once

#include <optional>

#include "emulator/BallTask.h"
#include "emulator/Enumerations.h"
#include "emulator/Time.h"
#include "emulator/libs/Vec2.h"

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
  bool hasTask() const { return nextTask.index() != 0; }
  // A shot that the goalkeeper turns away, from the moment it was decided.
  bool isParried() const {
    const auto* shot = taskAs<ShootAndSaveTask>();
    return shot && shot->isBounced;
  }

  // The pass under way, whether it will be intercepted or not.
  PassTask* anyPass();
  const PassTask* anyPass() const { return const_cast<Ball*>(this)->anyPass(); }
};

inline constexpr double passGroundSpeed = 12.5;  // m/s on arrival
inline constexpr double passHighSpeed = 18;

// m/s^2 that a pass loses on its way.
constexpr double getDeceleration(PassType type) { return type == PassType::Ground ? 3 : 1.5; }

// Gives the ball to an athlete. Possession changes with it unless `quiet`.
void setOwner(Ball& ball, Athlete& athlete, bool quiet = false);
void setLastTouch(Ball& ball, Athlete& athlete);

// The owner plays the ball to a target, where it arrives with about the given speed.
void flyTo(Ball& ball, Time startTime, Vec2 startPosition, double deceleration, Vec2 target,
           double targetSpeed, PassType type, Objective objective);
// The owner loses the ball, which rolls until it rests.
void freeFly(Ball& ball, Time startTime, Vec2 startPosition, double startSpeed, Vec2 direction);

// Planning: nothing moves.
Flight predictFlyTo(Time startTime, Vec2 startPosition, double deceleration, Vec2 target, double targetSpeed,
                    PassType type);
Time predictFlyDuration(double deceleration, double targetSpeed, double distance);
double predictPassSpeed(double duration, double deceleration, double distance);  // on arrival; duration in s
double calculateFlyStartSpeed(double targetSpeed, double deceleration, Vec2 from, Vec2 to);
Vec2 predictPosition(const Flight& flight, Time time);
Vec2 predictPosition(const Ball& ball, Time time);
double predictHeight(const Flight& flight, Time time);

// Arrival speeds of passes.
double getPassSpeed(const Athlete& passer, Vec2 target, PassType type, bool isLeadPass);
double getCrossLowSpeed(Vec2 from, Vec2 to, bool isLeadPass);

void update(Ball& ball, Time time);  // moves the ball to the end of the frame
void clearOutput(Ball& ball);

}  // namespace emulator
