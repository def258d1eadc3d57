#include "emulator/athlete/BasicMove.h"

#include "emulator/Match.h"

namespace emulator {

void moveTo(Athlete&, Vec2, Vec2, double, FocusType, MovePriority) {}            // TODO(P3)
void smoothMoveTo(Athlete&, Vec2, Vec2, double) {}                               // TODO(P3)
void predictMoveAttack(Athlete&, Vec2, double) {}                                // TODO(P3)
void predictMoveDefend(Athlete&, Vec2, std::optional<Vec2>) {}                   // TODO(P3)
void predictGoalKeeperMove(Athlete&, Vec2, Vec2) {}                              // TODO(P3)
double playAutoMotion(Athlete&) { return {}; }                                   // TODO(P3)
void frozenStay(Athlete&) {}                                                     // TODO(P3)
void wallStand(Athlete&) {}                                                      // TODO(P3)
void openingStandAfterBallOut(Athlete&) {}                                       // TODO(P3)
void stayCelebrateAfterGoal(Athlete&) {}                                         // TODO(P3)
void predictMoveDefendOfBlock(Athlete&) {}                                       // TODO(P3)
void selectHeadingDualAnimation(Athlete&) {}                                     // TODO(P3)
void breakThroughDefendStay(Athlete&, Vec2, Time) {}                             // TODO(P3)
void breakThroughDefend(Athlete&) {}                                             // TODO(P3)
bool canBeBroken(const Athlete&) { return {}; }                                  // TODO(P3)
bool isStayAnimation(const Clip&) { return {}; }                                 // TODO(P3)
bool predictMoveTo(const Athlete&, double, Vec2, double, double) { return {}; }  // TODO(P3)
double getCatchTurnTime(const Athlete&, Vec2) { return {}; }                     // TODO(P3)

}  // namespace emulator
