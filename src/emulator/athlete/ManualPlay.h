// Decisions that the user makes for his team's ball owner, up to three in a row
#pragma once

#include <span>

#include "emulator/animations/Clip.h"
#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;  // from the last decision of a series to the next series

// The user can decide only during a dribble whose clip has fewer frames than this after its last touch. The
// second limit applies to the first decision of a match.
inline constexpr int maxFrameInManualOperateAnimation = 5;
inline constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

void calcManualOperate(Athlete& athlete);
bool validOperationExist(const Athlete& athlete);  // true if there is at least one dribble and one pass
void outputManualOperateAction(Athlete& athlete);  // sends the options; the host pauses for the user

// Returns the clip `shown` to the user, and clears it. If there is none, returns a random clip from `others`.
const Clip* selectShownOrRandomAnimation(Athlete& athlete, const Clip*& shown,
                                         std::span<const ClipId> others);

void manualDribble(Athlete& athlete, int index);

// Clears the athlete's options. After the last decision of a series, also ends the series.
void clearManualOperate(Athlete& athlete);

}  // namespace emulator
