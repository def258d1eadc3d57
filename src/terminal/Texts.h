// Reads a single object: a text with its caption or currency, or the meaning of a picture. Screens name other objects
// with `LABELS` and `ICON_LABELS`.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::terminal {

std::vector<std::string> textsOf(
    const Node& node);                     // without those of its children; a caption comes before its figure
std::string longTextOf(const Node& node);  // a long text with all its lines, or ""

}  // namespace club::terminal
