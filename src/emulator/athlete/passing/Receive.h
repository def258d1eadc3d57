// Selects the clip with which an athlete takes a pass.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

// Stores the selected clip in the ball's `PassTask`.
void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);
// If a goalkeeper intercepts the ball in his own penalty area, this also sets his `graspBall`.
Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception);

}  // namespace emulator
