// The state of a side: it attacks, defends, or idles before the first kick-off. Each frame the state computes
// the lines and areas before any athlete acts.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);  // also lets the skills fire that react to the change

}  // namespace emulator
