// Offside is judged when a pass is played. Play stops when the offside receiver takes the ball, but no later
// than two seconds after the pass.
#pragma once

namespace emulator {

struct Athlete;

// Returns whether the receiver is offside by more than `tolerance` metres. If so, also sets his
// `willBeOffside`.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);

}  // namespace emulator
