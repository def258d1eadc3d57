// Who makes the runs when a side attacks, chosen once a frame. Nothing here draws.
#pragma once

namespace emulator {

struct Team;

void updateOffTheBallTargetsStatus(Team& team);  // runs behind the defence, to a spot before the goal
void updateRunningForwardAthletes(Team& team);   // runs beside the ball, one in each lane

}  // namespace emulator
