// What is on screen, as an indented tree: for tests, for the log and for finding one's way.
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

// One line an object: its name, its type, and its text, picture or value. Hidden objects are left out.
std::string printed(const Node& node);

}  // namespace club
