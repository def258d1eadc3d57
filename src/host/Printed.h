// Prints the visible objects as an indented tree: for tests, for the log and for debugging.
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

// One line for each object, with its name, type and content. Hidden objects are left out.
std::string printed(const Node& node);

}  // namespace club
