// Selects the row of the movement tables for a run.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` is the angle between the athlete's viewing direction and his way, in the unit of `quarterTurns`. If
// no row matches both angle and speed, `priority` says which of them is kept. Draws one random number if a
// row matches both.
const MoveRow& chooseRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
