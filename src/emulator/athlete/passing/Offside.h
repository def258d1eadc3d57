// An offside is detected when a pass is played. Play stops when the offside receiver takes the ball, or after
// 2 s.
#pragma once

namespace emulator {

struct Athlete;

// Also sets the receiver's `willBeOffside`. `tolerance` is in m.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);  // stops play for a free kick

}  // namespace emulator
