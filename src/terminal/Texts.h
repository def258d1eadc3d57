// Reads a single object: a text with its caption or currency, or the meaning of a picture.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::terminal {

// Returns the object's own texts, not its children's. A caption comes before its number.
std::vector<std::string> textsOf(const Node& node);
std::string longTextOf(const Node& node);

}  // namespace club::terminal
