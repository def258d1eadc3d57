// Selects the receiver of a throw-in.
#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

PassAction getThrowInTarget(Athlete& thrower);  // draws random numbers; may move the receivers

}  // namespace emulator
