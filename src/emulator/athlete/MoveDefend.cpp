#include "emulator/athlete/MoveDefend.h"

#include "emulator/Match.h"

namespace emulator {

void nonGkMoveDefendDecide(Athlete&) {}  // TODO(P3)
void gkMoveDefendDecide(Athlete&) {}     // TODO(P3)
void frozenDefend(Athlete&) {}           // TODO(P3)

}  // namespace emulator
