// Describes the visible objects as an indented tree, for tests and debugging.
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

std::string treeText(const Node& node);

}  // namespace club
