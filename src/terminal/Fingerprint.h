// Calculates a number from the contents of the screen, to detect changes quickly.
#pragma once

#include <cstddef>

#include "host/Node.h"

namespace club::terminal {

size_t fingerprintOf(const Node& screen);

}  // namespace club::terminal
