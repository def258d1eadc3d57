// Makes an athlete run to a target, or adjusts his current run.
#pragma once

#include <optional>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;
struct Clip;
struct QueuedClip;

// ---- Movement ----
// Runs straight to the target while the athlete faces `toward`. Turns him first if necessary.
void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed, MovePriority priority);
// Runs a curve that ends in the direction `toward`.
void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed);

// Check `canStartMove` first.
void startAttackingMove(Athlete& athlete, Vec2 target);  // set `moveStatus` first
void startDefensiveMove(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void startGoalkeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// ---- Queries ----
bool isStandingClip(const Clip& clip);
Vec2 positionAfter(const Athlete& athlete, double seconds);
// Returns whether the athlete can run to `target` in `time` seconds, starting `delay` seconds from now.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
double getCatchTurnTime(const Athlete& athlete, Vec2 point);  // in seconds

}  // namespace emulator
