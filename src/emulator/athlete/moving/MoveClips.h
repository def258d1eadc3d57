#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is a `pseudoAngle` from the direction in which the athlete wants to face to his running direction.
// If no row matches both angle and speed, `priority` decides which of the two must match.
const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
