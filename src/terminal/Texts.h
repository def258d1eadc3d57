// What a single object says: a text with what it counts, and pictures that a player knows without words.
// Screens say the rest by `LABELS` and `ICON_LABELS`.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::terminal {

std::vector<std::string> textsOf(const Node& node);  // its own; a figure comes with its caption before it
std::string paragraphsOf(const Node& node);          // a long text with all its lines, or ""

}  // namespace club::terminal
