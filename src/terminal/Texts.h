// Describes a single object on the screen in words, such as "power 80" or "2 of 5 stars".
#pragma once

#include <string>

#include "host/Node.h"
#include "terminal/Cell.h"

namespace club::terminal {

Cell cellOf(const Node& node);  // describes the object itself, not its children
std::string multiParagraphText(const Node& node);

}  // namespace club::terminal
