// Decides whether a receiver is offside, and awards the free kick.
#pragma once

namespace emulator {

struct Athlete;

// If the receiver is offside, sets his `willBeOffside`. `tolerance` is in metres.
bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance);
void executeOffside(Athlete& offsideAthlete);

}  // namespace emulator
