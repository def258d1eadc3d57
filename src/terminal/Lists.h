// On a phone, a list shows only the rows that fit. In a terminal, most lists show all rows.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Unfolds all lists except those that show one page at a time. Returns the row that the screen had scrolled
// to, such as the last message of a chat, or null.
std::shared_ptr<Node> expandLists(const Node& root);

bool isExpanded(const ScrollList& list);

bool isPaged(const ScrollList& list);
void turnPage(ScrollList& list);

}  // namespace club::terminal
