// On a phone, a list shows the rows for which there is room. In a terminal, most lists show all rows, and the
// page gets as many sheets as they need.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Makes lists show all their rows, except lists that show single pages. Returns the row to which the screen
// had scrolled, such as the last message of a chat, or null.
std::shared_ptr<Node> showAllRows(const Node& root);

bool showsAllRows(const ScrollList& list);  // true after `showAllRows`

// Returns true for lists that show one page at a time, such as a page for each VIP level. The texts around
// such a list describe the current page.
bool showsSinglePages(const ScrollList& list);
void turnPage(ScrollList& list);  // after the last page, shows the first page

}  // namespace club::terminal
