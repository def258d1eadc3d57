// Selects the row of the movement tables for a run.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the angle between his viewing direction and his way, as `quarterTurns`. If no row matches both
// angle and speed, one of them is adapted. Draws one random number if any row matches.
const MoveRow& chooseRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
