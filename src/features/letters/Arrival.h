#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter, which then flies to the button that opens the letters. `onScreen` is the button's
// position.
Task<> arrive(Vec2 onScreen);

}  // namespace club::letters
