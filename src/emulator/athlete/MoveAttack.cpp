#include "emulator/athlete/MoveAttack.h"

#include "emulator/Match.h"

namespace emulator {

void moveAttackDecide(Athlete&) {}                                      // TODO(P3)
bool isContinueOffTheBall(Athlete&) { return {}; }                      // TODO(P3)
bool isContinueRunningForward(Athlete&) { return {}; }                  // TODO(P3)
bool isInCoolDownState(const Athlete&, MoveStatus) { return {}; }       // TODO(P3)
bool isSideGuardPreferRunningForward(const Athlete&) { return {}; }     // TODO(P3)
bool isSideGuardPreferKeepFormation(const Athlete&) { return {}; }      // TODO(P3)
bool isSideMidFieldPreferRunningForward(const Athlete&) { return {}; }  // TODO(P3)
bool isSideMidFieldPreferKeepFormation(const Athlete&) { return {}; }   // TODO(P3)

}  // namespace emulator
