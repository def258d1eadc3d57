// Selects the clip with which an athlete takes a pass.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// Stores the selected clip in the ball's `PassTask`.
void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);
Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);

}  // namespace emulator
