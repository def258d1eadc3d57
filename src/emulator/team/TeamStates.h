// The state of a team: it attacks, defends, or waits for the first kick-off. In each frame, the state updates
// the team's lines and areas before the athletes act.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);  // also fires skills that react to the new state

}  // namespace emulator
