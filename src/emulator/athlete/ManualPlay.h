// Lets the user decide an athlete's next action, at most three times in a row.
#pragma once

#include <span>

#include "emulator/animations/Clip.h"
#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;

// The user can decide only during a dribble whose clip ends soon after the last touch: in fewer frames than
// this. The second limit is for the first decision of a match.
inline constexpr int maxFrameInManualOperateAnimation = 5;
inline constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

void calcManualOperate(Athlete& athlete);
bool validOperationExist(const Athlete& athlete);
void outputManualOperateAction(Athlete& athlete);

// Returns `shown` and clears it. If it is null, returns a random clip from `others`.
const Clip* selectShownOrRandomAnimation(Athlete& athlete, const Clip*& shown,
                                         std::span<const ClipId> others);

void manualDribble(Athlete& athlete, int index);

void clearManualOperate(Athlete& athlete);

}  // namespace emulator
