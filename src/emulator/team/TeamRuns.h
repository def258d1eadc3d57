#pragma once

namespace emulator {

struct Team;

void updateOffTheBallTargetsStatus(Team& team);  // selects who runs behind the defence, close to the goal
void updateRunningForwardAthletes(Team& team);   // selects who runs forward beside the ball, one in each lane

}  // namespace emulator
