// An offside is detected when a pass is played. Play stops when the offside receiver takes the ball, or after
// 2 s.
#pragma once

namespace emulator {

struct Athlete;

// Sets `willBeOffside` if the receiver is ahead of the passer, and beyond the offside line by more than the
// tolerance in m.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);  // stops play for a free kick

}  // namespace emulator
