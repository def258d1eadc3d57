// Moves athletes who run or turn towards a target.
#pragma once

#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr Time turnTime = 0.4_s;

void advanceAutoMotion(Athlete& athlete, Time timeInClip);

}  // namespace emulator
