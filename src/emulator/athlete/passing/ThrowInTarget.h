// Selects the receiver of a throw-in.
#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

PassAction getThrowInTarget(Athlete& thrower);  // changes some athletes' positions

}  // namespace emulator
