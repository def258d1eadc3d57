// Offside: judged when a pass is played, called once its receiver has taken part in play.
#pragma once

namespace emulator {

struct Athlete;

// Marks the receiver when he is offside by more than the tolerance, in m.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);  // play stops for a free kick

}  // namespace emulator
