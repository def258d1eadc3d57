// Selects the clip for a movement.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `movePseudoAngle` is measured from the direction that the athlete should face to his running direction.
const MoveRow& chooseMoveRow(Athlete& athlete, double movePseudoAngle, double speed, MovePriority priority);

}  // namespace emulator
