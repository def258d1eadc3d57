// Expands lists, so that the terminal shows more rows than fit on a phone's screen.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Returns the row to which the game had scrolled a list, or null.
std::shared_ptr<Node> expandLists(const Node& root);

bool isExpanded(const ScrollList& list);

void turnPage(ScrollList& list);

}  // namespace club::terminal
