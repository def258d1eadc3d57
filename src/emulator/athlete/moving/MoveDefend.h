// Moves a defender to the ball owner, to an opponent, or to his position in the formation.
#pragma once

namespace emulator {

struct Athlete;

void nonGkMoveDefendDecide(Athlete& athlete);
void gkMoveDefendDecide(Athlete& athlete);
void frozenDefend(Athlete& athlete);  // called while a set piece is being prepared

}  // namespace emulator
