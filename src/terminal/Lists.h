// Expands lists, so that the terminal shows all their rows, and not only those that fit on a phone's screen.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Returns the row to which a list had been scrolled, or null.
std::shared_ptr<Node> expandLists(const Node& root);

bool isExpanded(const ScrollList& list);

bool isPaged(const ScrollList& list);
void turnPage(ScrollList& list);

}  // namespace club::terminal
