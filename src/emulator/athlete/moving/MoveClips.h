#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the running direction relative to where the athlete wants to face, as a `pseudoAngle`.
const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
