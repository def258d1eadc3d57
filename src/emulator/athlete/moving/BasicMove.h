// Orders to move. They are repeated in every frame. If an order matches the current movement, it only
// corrects the target and the speed.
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
void predictMoveAttack(Athlete& athlete, Vec2 target, double speed = 0);  // uses his movement status
void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// ---- Questions ----
bool isStayAnimation(const Clip& clip);
Vec2 positionAfter(const Athlete& athlete, double seconds);  // if he continues his current movement
// Returns whether he reaches the target in time if he continues his current movement during the delay. In
// seconds and m/s.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
// Seconds that he needs to turn towards the point
double getCatchTurnTime(const Athlete& athlete, Vec2 point);

}  // namespace emulator
