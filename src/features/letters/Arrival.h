#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// Shows a new letter that flies to `screenPosition`.
Task<> showArrival(Vec2 screenPosition);

}  // namespace club::letters
