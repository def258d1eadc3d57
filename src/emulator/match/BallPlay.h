// Moves the ball, gives it to athletes, and predicts the flight of passes.
#pragma once

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Ball.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

constexpr double getDeceleration(PassType type) { return type == PassType::Ground ? 3 : 1.5; }

// The athlete's team becomes the attacking team, unless `quiet` is set.
void setOwner(Ball& ball, Athlete& athlete, bool quiet = false);

void flyTo(Ball& ball, Time startTime, Vec2 startPosition, double deceleration, Vec2 target,
           double targetSpeed, PassType type, Objective objective);
// The owner loses the ball, which rolls until it stops.
void freeFly(Ball& ball, Time startTime, Vec2 startPosition, double startSpeed, Vec2 direction);

Flight predictFlyTo(Time startTime, Vec2 startPosition, double deceleration, Vec2 target, double targetSpeed,
                    PassType type);
Time predictFlyDuration(double deceleration, double targetSpeed, double distance);
// Returns the speed on arrival. The duration is in seconds.
double predictPassSpeed(double duration, double deceleration, double distance);
double calculateFlyStartSpeed(double targetSpeed, double deceleration, Vec2 from, Vec2 to);
Vec2 predictPosition(const Flight& flight, Time time);
Vec2 predictPosition(const Ball& ball, Time time);
double predictHeight(const Flight& flight, Time time);

double getPassSpeed(const Athlete& passer, Vec2 target, PassType type, bool isLeadPass);
double getCrossLowSpeed(Vec2 from, Vec2 to, bool isLeadPass);

void update(Ball& ball, Time time);  // also counts a frame of possession
void clearOutput(Ball& ball);

}  // namespace emulator
