#pragma once

namespace emulator {

struct Team;

// Selects the athletes who run behind the defence, close to the goal.
void updateOffTheBallTargetsStatus(Team& team);
// Selects the athletes near the ball who run forward: one on each wing, and one in the centre.
void updateRunningForwardAthletes(Team& team);

}  // namespace emulator
