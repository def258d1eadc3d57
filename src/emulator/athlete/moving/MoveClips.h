#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the angle from where the athlete wants to face to the running direction, as `pseudoAngle`. If
// no row matches both angle and speed, `priority` decides which of the two must match.
const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
