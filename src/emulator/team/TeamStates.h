// Updates a team's lines and areas for attack or defence in each frame, before the athletes act.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);

}  // namespace emulator
