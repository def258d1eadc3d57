// To whom a throw-in goes.
#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

PassAction getThrowInTarget(Athlete& thrower);  // draws, and may re-place receivers

}  // namespace emulator
