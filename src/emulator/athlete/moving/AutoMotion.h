// Computes the movement of an athlete who runs or turns towards a target. Clips don't contain these
// movements.
#pragma once

#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr Time turnTime = 0.4_s;  // duration of a turn

void advanceAutoMotion(Athlete& athlete, Time elapsed);  // plays one frame of the current clip

}  // namespace emulator
