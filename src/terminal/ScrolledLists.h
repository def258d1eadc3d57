// Shows all rows of lists, and the sheet with the row to which the game has scrolled. If this is the last row, as in
// a chat, new rows stay visible.
#pragma once

#include <memory>

#include "terminal/PageView.h"

namespace club::terminal {

class ScrolledLists {
 public:
  void expand(const Node& screen);
  void turnToScrolledRow(PageView& view, bool isNewPage, bool wasOnLastSheet);

 private:
  std::weak_ptr<Node> row_, listAtEnd_;
};

}  // namespace club::terminal
