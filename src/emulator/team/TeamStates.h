// A side attacks, defends, or idles before the first kick-off. Each frame its state works out what its
// athletes position themselves by, before any of them acts.
#pragma once

#include "emulator/state/Enumerations.h"

namespace emulator {

struct Team;

void execute(Team& team);
void changeState(Team& team, TeamState state);  // with the skills that fire on it

}  // namespace emulator
