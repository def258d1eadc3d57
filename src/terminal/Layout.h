// Turns a page into lines of text, and splits long pages into sheets.
#pragma once

#include <string>

#include "terminal/Lines.h"
#include "terminal/Page.h"

namespace club::terminal {

struct Sheet {
  Lines lines;
  Lines bars;
  size_t count = 1;
};
Lines withBarsAtBottom(Sheet sheet, size_t minRows);
// `minBoxSize` is the least size of a dialog with its frame.
Sheet layOut(Page page, Window window, size_t sheetNumber = 1, Window minBoxSize = {});
// True for "diamonds 1200" at the top of the page, which has no number
bool isBalance(const Choice& choice);
bool isBalance(const Entry& entry);
bool isShownAsBox(const Page& page, Window window);
void sortByImportance(Page& page);          // speech comes first, then the main action
void arrangeBox(Page& page);                // a box shows speech and "continue" last
void moveContinueButtonsToEnd(Page& page);  // longer texts would move them under the mouse

}  // namespace club::terminal
