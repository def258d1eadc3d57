// Moves the goalkeeper so that he plays the outcome of a shot, which is already decided.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// Selects and times his clip, and completes the outcome. May draw random numbers.
void selectSaveAnimation(Athlete& goalkeeper, const ShootAction& shot, double startHeight);
void startSave(Athlete& goalkeeper);
void save(Athlete& goalkeeper);  // the touch

}  // namespace emulator
