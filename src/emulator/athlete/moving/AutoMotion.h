// Computes the movement of an athlete who runs or turns to a target. These movements aren't stored in clips.
#pragma once

#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr Time turnTime = 0.4_s;  // duration of a turn

void playAutoMotion(Athlete& athlete, Time elapsed);  // plays one frame of the current clip

}  // namespace emulator
