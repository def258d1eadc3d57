// On a phone, a list shows the rows for which there is room. In a terminal, most lists show all rows.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Returns the row to which the screen had scrolled, such as the last message of a chat, or null. Doesn't
// change lists that show single pages.
std::shared_ptr<Node> showAllRows(const Node& root);

bool showsAllRows(const ScrollList& list);

// Returns true for lists that show one page at a time, such as a page for each VIP level.
bool showsSinglePages(const ScrollList& list);
void turnPage(ScrollList& list);  // after the last page, shows the first one

}  // namespace club::terminal
