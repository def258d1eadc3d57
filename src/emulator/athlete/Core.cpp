#include "emulator/athlete/Core.h"

#include "emulator/Match.h"

namespace emulator {

void update(Athlete&) {}                                                                          // TODO(P3)
void clearOutput(Athlete&) {}                                                                     // TODO(P3)
void goal(Athlete&) {}                                                                            // TODO(P3)
void updateArea(Athlete&) {}                                                                      // TODO(P3)
void setMoveStatus(Athlete&, MoveStatus) {}                                                       // TODO(P3)
void resetMoveStatusRemainingTime(Athlete&) {}                                                    // TODO(P3)
bool isInArea(const Athlete&, Vec2) { return {}; }                                                // TODO(P3)
double getDistanceYToOffsideLine(const Athlete&, Vec2) { return {}; }                             // TODO(P3)
bool isInOffSideArea(const Athlete&) { return {}; }                                               // TODO(P3)
double getDistanceToEnemyBottomLine(const Athlete&) { return {}; }                                // TODO(P3)
bool isInSector(Vec2, Vec2, Vec2, double, double) { return {}; }                                  // TODO(P3)
Neighbours findAthletesInCircle(const Athlete&, Vec2, const Team&, double, bool) { return {}; }   // TODO(P3)
Neighbours findEnemyAthletesInCircle(const Athlete&, Vec2, double) { return {}; }                 // TODO(P3)
bool hasEnemyAthleteInFront(const Athlete&, Vec2, double, double) { return {}; }                  // TODO(P3)
bool hasNonGkEnemyAthleteInFront(const Athlete&, Vec2, double, double) { return {}; }             // TODO(P3)
Neighbours findEnemyAthletesInFront(const Athlete&, Vec2, double, double, double) { return {}; }  // TODO(P3)
void judgeCounterRunningForward(Athlete&) {}                                                      // TODO(P3)
void counterRunningForward(Athlete&) {}                                                           // TODO(P3)

}  // namespace emulator
