// Offside is judged when a pass is played, but play stops only when the offside receiver takes the ball, or
// after 2 s.
#pragma once

namespace emulator {

struct Athlete;

// Also sets the receiver's `willBeOffside`. `tolerance` is in m.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);  // stops play for a free kick

}  // namespace emulator
