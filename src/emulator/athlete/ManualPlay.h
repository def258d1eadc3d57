// Lets the user decide what the athlete with the ball does next.
#pragma once

#include <span>

#include "emulator/animations/Clip.h"
#include "emulator/libs/Time.h"

namespace emulator {

struct Athlete;

inline constexpr int maxManualOperateTimes = 3;
inline constexpr Time manualOperateCoolDown = 20_s;

void calcManualOperate(Athlete& athlete);  // fills `manual.offer`
bool hasValidOperation(const Athlete& athlete);
void outputManualOperateAction(Athlete& athlete);

// Resets `shownClip`, so that it is used once.
const Clip* selectShownOrRandomAnimation(Athlete& athlete, const Clip*& shownClip,
                                         std::span<const ClipId> otherClips);

void manualDribble(Athlete& athlete, int index);

void clearManualOperate(Athlete& athlete);

}  // namespace emulator
