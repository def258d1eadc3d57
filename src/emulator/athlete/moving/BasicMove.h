// Orders to move. They are given anew every frame; one that matches the movement under way only corrects its
// target and speed.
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
            MovePriority priority);  // if he may, see ClipChoice.h
void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward,
                  double speed);  // on an arc that ends facing `toward`

// For those who have just been asked whether they may.
void predictMoveAttack(Athlete& athlete, Vec2 target, double speed = 0);  // as his movement status says
void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// ---- Questions ----
bool isStayAnimation(const Clip& clip);
Vec2 positionAfter(const Athlete& athlete, double seconds);  // if he goes on as he does
// Whether he gets to the target in time, going on as he does for the delay. Seconds and m/s.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
double getCatchTurnTime(const Athlete& athlete, Vec2 point);  // s that he needs to turn toward it

}  // namespace emulator
