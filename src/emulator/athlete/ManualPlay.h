// Decisions that the user makes for his team's ball owner: up to three in a row, each with a few options
#pragma once

#include <span>

#include "emulator/animations/Clip.h"
#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;  // from the last decision of a series to the next series

// The user can decide only during a dribble whose clip has fewer frames than this after the last touch. The
// second limit applies to the first decision of a match.
inline constexpr int maxFrameInManualOperateAnimation = 5;
inline constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

// Computes the current options. Draws random numbers even if there is no option.
void calcManualOperate(Athlete& athlete);
bool validOperationExist(const Athlete& athlete);  // at least one dribble and one pass
void outputManualOperateAction(Athlete& athlete);  // sends the options; the host pauses for the user

// Returns the clip that was shown with the user's option. If no clip was shown, selects one from `others`.
// Draws one random number.
const Clip* selectShownAnimation(Athlete& athlete, const Clip*& shown, std::span<const ClipId> others);

// Applies the user's selection of a dribble. PassPlay.h handles passes, and Shoot.h handles shots.
void manualDribble(Athlete& athlete, int index);

// ends the athlete's manual decision, and the team's series if it was the last one
void clearManualOperate(Athlete& athlete);

}  // namespace emulator
