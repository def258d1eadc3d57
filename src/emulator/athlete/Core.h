// Updates an athlete in each frame, finds the athletes around him, and starts counter-attacks.
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

using Neighbours = FixedVec<Athlete*, 11>;  // in the order of `Team::athletes`

// ---- Updates ----
void update(Athlete& athlete);
void clearOutput(Athlete& athlete);
void goal(Athlete& scorer);  // records the goal and its assist

// ---- Places ----
inline bool isInArea(const Athlete& athlete, Vec2 point) { return athlete.area.contains(point); }
double getDistanceYToOffsideLine(const Athlete& athlete, Vec2 point);  // negative if `point` is past the line
bool isInOffSideArea(const Athlete& athlete);
double getDistanceToEnemyGoalLine(const Athlete& athlete);

// `angle` is the whole angle of the sector, half on each side of `direction`.
bool isInSector(Vec2 point, Vec2 apex, Vec2 direction, double radius, double angle);

// ---- Neighbours ----
// Doesn't return `athlete` himself.
Neighbours findAthletesInCircle(const Athlete& athlete, Vec2 center, const Team& team, double radius);
Neighbours findEnemyAthletesInCircle(const Athlete& athlete, Vec2 center, double radius);
bool hasEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle);
bool hasNonGkEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle);
Neighbours findEnemyAthletesInFront(const Athlete& athlete, Vec2 direction, double radius, double angle);

// ---- Counter attack, after the team has won the ball ----
void judgeCounterRunningForward(Athlete& winner);

}  // namespace emulator
