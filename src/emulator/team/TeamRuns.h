#pragma once

namespace emulator {

struct Team;

void updateOffTheBallTargetsStatus(Team& team);  // runs behind the defence, to a spot in front of the goal
void updateRunningForwardAthletes(Team& team);   // runs beside the ball, one runner for each lane

}  // namespace emulator
