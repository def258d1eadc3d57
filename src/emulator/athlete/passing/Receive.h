// How an athlete takes the ball: played first time if he can, else caught.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// Stores the choice with the ball's pass, and how he catches with him.
void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);
Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);

}  // namespace emulator
