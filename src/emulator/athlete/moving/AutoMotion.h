// How an athlete moves while he follows an order to run or turn: no clip holds this motion, it is worked out
// frame by frame.
#pragma once

#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr Time turnTime = 0.4_s;  // in which a turning clip turns the body

void playAutoMotion(Athlete& athlete, Time elapsed);  // one frame of his present clip

}  // namespace emulator
