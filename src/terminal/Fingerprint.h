// A number that changes with whatever a screen shows. Computing it is much faster than reading a page.
#pragma once

#include <cstddef>

#include "host/Node.h"

namespace club::terminal {

size_t fingerprintOf(const Node& screen);

}  // namespace club::terminal
