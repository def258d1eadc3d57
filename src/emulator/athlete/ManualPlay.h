// Decisions that the user takes for his side's ball carrier: a chain of at most three, each with a few
// options.
#pragma once

#include <span>

#include "emulator/animations/Clip.h"
#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;  // after a chain

// A chain may start or go on only when the present dribble clip has fewer frames left after its last touch.
inline constexpr int maxFrameInManualOperateAnimation = 5;
inline constexpr int firstTimeMaxFrameInManualOperateAnimation = 10;

// Works out the options for this moment. Draws, even when nothing comes of it.
void calcManualOperate(Athlete& athlete);
bool validOperationExist(const Athlete& athlete);  // at least one dribble and one pass
void outputManualOperateAction(Athlete& athlete);  // sends the options; the host stops for the user

// The clip that the user was shown with his option, or else one of the others. One draw.
const Clip* selectShownAnimation(Athlete& athlete, const Clip*& shown, std::span<const ClipId> others);

// Applies the user's choice of a dribble option. His pass is in PassPlay.h, his shot in Shoot.h.
void manualDribble(Athlete& athlete, int index);

void clearManualOperate(Athlete& athlete);  // leaves manual operation; may end the side's chain

}  // namespace emulator
