// Shows all rows of lists, because the terminal has room for more rows than a phone.
#pragma once

#include <memory>

#include "tessel/control/ScrollList.h"

namespace club::terminal {

class PageView;

// Returns the row to which the game had scrolled a list, or null.
std::shared_ptr<Node> expandLists(const Node& root);

bool isExpanded(const ScrollList& list);

// Turns to the sheet with the row to which the game has scrolled. If this is the last row, as in a chat, new rows
// stay visible.
class ScrolledLists {
 public:
  void expand(const Node& screen);
  void turnToScrolledRow(PageView& view, bool isNewPage, bool wasOnLastSheet);

 private:
  std::weak_ptr<Node> row_, listAtEnd_;
};

}  // namespace club::terminal
