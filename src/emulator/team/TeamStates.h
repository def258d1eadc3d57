// Updates a team's lines and areas in each frame, before the athletes act, depending on whether the team
// attacks or defends.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);

}  // namespace emulator
