// What every athlete does in every frame, and the questions about neighbours and places that all decisions
// ask.
#pragma once

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

using Neighbours = SmallVec<Athlete*, 11>;  // in slot order

// ---- The frame ----
void update(Athlete& athlete);  // timers, then his decision
void clearOutput(Athlete& athlete);
void goal(Athlete& scorer);  // credits the goal

// ---- Places ----
// The part of the pitch that he keeps to.
inline bool isInArea(const Athlete& athlete, Vec2 point) { return athlete.area.contains(point); }
double getDistanceYToOffsideLine(const Athlete& athlete, Vec2 point);  // negative beyond the line
bool isInOffSideArea(const Athlete& athlete);
double getDistanceToEnemyBottomLine(const Athlete& athlete);

// The angle is the full opening, half of it on either side of the direction.
bool isInSector(Vec2 point, Vec2 apex, Vec2 direction, double radius, double angle);

// ---- Neighbours ----
Neighbours findAthletesInCircle(const Athlete& athlete, Vec2 center, const Team& team, double radius,
                                bool includeSelf = false);
Neighbours findEnemyAthletesInCircle(const Athlete& athlete, Vec2 center, double radius);
bool hasEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle);
bool hasNonGkEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle);
// With a look-ahead in seconds, enemies are tested where they will be then.
Neighbours findEnemyAthletesInFront(const Athlete& athlete, Vec2 direction, double radius, double angle,
                                    double lookAhead = 0);

// ---- Counter attack ----
void judgeCounterRunningForward(Athlete& winner);  // after his side won the ball; may draw
void counterRunningForward(Athlete& winner);

}  // namespace emulator
