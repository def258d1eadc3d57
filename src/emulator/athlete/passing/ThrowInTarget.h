#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

PassAction getThrowInTarget(Athlete& thrower);  // may also place teammates near the thrower

}  // namespace emulator
