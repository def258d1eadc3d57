// Describes a single object on the screen in words, such as "power 80" or "2 of 5 stars".
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::terminal {

// Returns the object's own texts, not its children's. A number comes after its caption: {"power", "80"}.
std::vector<std::string> ownTextsOf(const Node& node);
std::string multiParagraphText(const Node& node);

}  // namespace club::terminal
