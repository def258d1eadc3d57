// The goalkeeper's side of a shot whose outcome is decided: he moves so that it comes true.
#pragma once

#include "emulator/libs/Vec2.h"
#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// Chooses and times his clip, and completes the outcome on the ball. May draw.
void selectSaveAnimation(Athlete& goalkeeper, const ShootAction& shot, double startHeight);
void startSave(Athlete& goalkeeper);
void save(Athlete& goalkeeper);  // the touch

}  // namespace emulator
