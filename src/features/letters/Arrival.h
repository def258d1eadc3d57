#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::letters {

// `onScreen` is the position of the letters button.
Task<> arrive(Vec2 onScreen);

}  // namespace club::letters
