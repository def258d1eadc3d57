// How an athlete takes the ball: played first time if he can, else caught.
#pragma once

#include "emulator/Enumerations.h"
#include "emulator/animations/ClipLists.h"

namespace emulator {

struct Athlete;

// Stores the choice with the ball's pass, and how he catches with him.
void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);
Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);

}  // namespace emulator
