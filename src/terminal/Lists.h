// On a phone, a list shows the rows for which it has room. In a terminal, a list shows all rows, and the page has as
// many sheets as they need.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

// Returns the row to which a screen has scrolled, such as the last message of a chat, or null.
std::shared_ptr<Node> showAllRows(const Node& root);

bool showsAllRows(const ScrollList& list);  // by this function

// Lists of pages, such as one for each VIP level, show one page at a time: what lies around them is about that page.
bool showsSinglePages(const ScrollList& list);
void turnPage(ScrollList& list);  // the first page follows the last one

}  // namespace club::terminal
