// Starts and updates an athlete's movement. Callers repeat their order in every frame. An order that matches
// the current movement only corrects the target and the speed.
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
void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed,
            MovePriority priority);  // does nothing if `canMove` is false, see ClipChoice.h
void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward,
                  double speed);  // runs on an arc that ends facing `toward`

// Call these only after checking `canMove`.
void predictMoveAttack(Athlete& athlete, Vec2 target, double speed = 0);  // uses the athlete's `moveStatus`
void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// ---- Queries ----
bool isStayAnimation(const Clip& clip);
// Returns the position after this time if the athlete keeps his current movement.
Vec2 positionAfter(const Athlete& athlete, double seconds);
// Returns whether the athlete reaches the target in time, if he keeps his current movement during the delay.
// `time` and `delay` are in seconds, and `speed` is in m/s.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
// Returns the time in seconds that the athlete needs to turn towards the point.
double getCatchTurnTime(const Athlete& athlete, Vec2 point);

}  // namespace emulator
