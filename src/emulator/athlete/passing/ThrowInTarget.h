#pragma once

#include "emulator/state/Action.h"

namespace emulator {

struct Athlete;

PassAction getThrowInTarget(Athlete& thrower);  // may move athletes

}  // namespace emulator
