#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter that flies to the screen position `onScreen`.
Task<> arrive(Vec2 onScreen);

}  // namespace club::letters
