// Selects the attackers who run forward without the ball.
#pragma once

namespace emulator {

struct Team;

// Selects the athletes who run behind the defence.
void updateOffTheBallTargetsStatus(Team& team);
// Selects the athletes near the ball who run forward.
void updateRunningForwardAthletes(Team& team);

}  // namespace emulator
