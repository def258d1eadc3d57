// Which row of the movement tables shows a way of running.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// `turns` lead from where he looks to where he goes, as of `quarterTurns`. When nobody runs like that, one of
// the two gives way. One draw when any row fits.
const MoveRow& chooseRow(Athlete& athlete, double turns, double speed, MovePriority priority);

}  // namespace emulator
