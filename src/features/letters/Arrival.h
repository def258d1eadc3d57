#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter, which flies to the letters' button. `onScreen` is the button's position.
Task<> arrive(Vec2 onScreen);

}  // namespace club::letters
