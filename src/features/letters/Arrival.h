#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter that flies to `destination`, a point on the screen.
Task<> showArrival(Vec2 destination);

}  // namespace club::letters
