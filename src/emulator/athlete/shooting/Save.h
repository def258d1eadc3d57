// The goalkeeper's reaction to a shot
#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

// Stores the save in the ball's `ShootAndSaveTask`.
void selectSaveAnimation(Athlete& goalkeeper, const ShootAction& shot, double startHeight);
void startSave(Athlete& goalkeeper);
void save(Athlete& goalkeeper);  // called at `saveTime`, even if the goalkeeper misses the ball

}  // namespace emulator
