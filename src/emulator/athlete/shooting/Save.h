// Moves the goalkeeper according to the result of a shot, which is already decided.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// Selects the goalkeeper's clip and its timing, and completes the shot's outcome. May draw random numbers.
void selectSaveAnimation(Athlete& goalkeeper, const ShootAction& shot, double startHeight);
void startSave(Athlete& goalkeeper);
void save(Athlete& goalkeeper);  // the touch

}  // namespace emulator
