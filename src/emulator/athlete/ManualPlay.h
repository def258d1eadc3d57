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

// Returns the clip for which the user's option was computed. If there is none, returns a random clip from
// `others`. Draws one random number in both cases.
const Clip* selectShownAnimation(Athlete& athlete, const Clip*& shown, std::span<const ClipId> others);

// Applies the user's selection of a dribble. PassPlay.h handles passes, and Shoot.h handles shots.
void manualDribble(Athlete& athlete, int index);

// Ends the athlete's manual decision. After the last decision of a series, also ends the team's series.
void clearManualOperate(Athlete& athlete);

}  // namespace emulator
