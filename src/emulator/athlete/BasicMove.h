// Orders to move, stand and block. They are given anew every frame; one that matches the movement under way
// only corrects its target and speed.
#pragma once

#include <optional>

#include "emulator/Enumerations.h"
#include "emulator/Time.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;
struct Clip;
struct ClipEntry;

// ---- Movement ----
void moveTo(Athlete& athlete, Vec2 target, Vec2 toward, double speed, FocusType focus, MovePriority priority);
void smoothMoveTo(Athlete& athlete, Vec2 target, Vec2 toward,
                  double speed);  // on an arc that ends facing `toward`
void predictMoveAttack(Athlete& athlete, Vec2 target, double speed = 0);  // as his movement status says
void predictMoveDefend(Athlete& athlete, Vec2 target, std::optional<Vec2> facePoint = {});
void predictGoalKeeperMove(Athlete& athlete, Vec2 target, Vec2 toward);

// One frame of a movement that has no data of its own.
void playAutoMotion(Athlete& athlete, Time elapsed);

// ---- Standing ----
void frozenStay(Athlete& athlete);  // while a set piece is prepared
void wallStand(Athlete& athlete);
void openingStandAfterBallOut(Athlete& athlete);
void stayCelebrateAfterGoal(Athlete& athlete);

// ---- Blocks and duels ----
void predictMoveDefendOfBlock(Athlete& athlete);
void selectHeadingDualAnimation(Athlete& athlete);
void breakThroughDefendStay(Athlete& athlete, Vec2 direction, Time duration);
void breakThroughDefend(Athlete& athlete);

// ---- Questions ----
bool canBeBroken(const Athlete& athlete);  // a new order may replace his movement now
bool isStayAnimation(const Clip& clip);
bool hasArrived(const Athlete& athlete, const ClipEntry& movement);  // so that it may end early
Vec2 positionAfter(const Athlete& athlete, double seconds);          // if he goes on as he does
// Whether he gets to the target in time, going on as he does for the delay. Seconds and m/s.
bool predictMoveTo(const Athlete& athlete, double time, Vec2 target, double delay, double speed);
double getCatchTurnTime(const Athlete& athlete, Vec2 point);  // s that he needs to turn toward it

}  // namespace emulator
