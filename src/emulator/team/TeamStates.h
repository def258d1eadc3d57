// In each frame, a team's state updates its lines and areas before the athletes act.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);  // also fires skills that react to the new state

}  // namespace emulator
