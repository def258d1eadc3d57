// Starts and updates an athlete's movement. Callers use these functions in every frame, often only to adjust
// the target and speed of the current movement.
#pragma once

#include <optional>

#include "emulator/libs/Time.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;
struct Clip;
struct ClipEntry;

// ---- Movement ----
void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed, MovePriority priority);
void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed);

// Unlike `moveTo`, these functions don't check `canStartMove`, so check it before you call them.
void predictMoveAttack(Athlete& athlete, Vec2 target, double speed = 0);  // set `moveStatus` first
void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// ---- Queries ----
bool isStandingClip(const Clip& clip);
Vec2 positionAfter(const Athlete& athlete, double seconds);
// Returns whether the athlete could run to the target in `time` seconds, after continuing his current
// movement for `delay` seconds.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
// Returns how many seconds the athlete needs to turn towards the point.
double getCatchTurnTime(const Athlete& athlete, Vec2 point);

}  // namespace emulator
