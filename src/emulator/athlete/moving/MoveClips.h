#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the angle from the athlete's intended facing to his running direction, as a `pseudoAngle`. If no
// row matches both the angle and the speed, `priority` decides which of the two must match.
const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
