// Offside is determined when a pass is played, and penalised when its receiver takes part in play.
#pragma once

namespace emulator {

struct Athlete;

// Marks the receiver if he is offside by more than the tolerance in m.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);  // stops play for a free kick

}  // namespace emulator
