// Decides how an athlete receives the ball: with a first-time action if possible, or else by controlling the
// ball.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// Selects a clip, and stores the clip with the pass.
void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);
Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);

}  // namespace emulator
