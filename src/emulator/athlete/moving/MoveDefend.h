// Where a defending athlete goes: to the ball carrier, to the man he marks, or to his place in the formation.
#pragma once

namespace emulator {

struct Athlete;

void nonGkMoveDefendDecide(Athlete& athlete);
void gkMoveDefendDecide(Athlete& athlete);
void frozenDefend(Athlete& athlete);  // while a set piece is prepared

}  // namespace emulator
