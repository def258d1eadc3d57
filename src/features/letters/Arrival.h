#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter, which then flies to the button that opens the letters.
Task<> arrive(Vec2 onScreen);

}  // namespace club::letters
