// Switches a team between attack and defence, and updates its positions and runs.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);

}  // namespace emulator
