// Selects the row of the movement tables for a run.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the angle between the viewing and the running direction, in the unit of `quarterTurns`. If no
// row matches both angle and speed, `priority` selects which of the two must match.
const MoveRow& chooseMoveRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
