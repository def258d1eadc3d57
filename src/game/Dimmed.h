// The colour of pictures that are locked, missing or broken. The game's shader draws it as grey, not as cyan.
#pragma once

#include "host/Node.h"

namespace club {

inline constexpr Color dimmed{0, 1, 1};

}  // namespace club
