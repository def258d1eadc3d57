// A number that changes whenever the screen changes. Calculating it is much faster than reading the page.
#pragma once

#include <cstddef>

#include "host/Node.h"

namespace club::terminal {

size_t fingerprintOf(const Node& screen);

}  // namespace club::terminal
