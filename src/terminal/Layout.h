// Turns a page into lines of text, and splits long pages into sheets.
#pragma once

#include <string>
#include <vector>

#include "terminal/Lines.h"
#include "terminal/Page.h"

namespace club::terminal {

struct Window {
  size_t rows = 0, columns = 0;
  bool operator==(const Window&) const = default;
};

struct Sheet {
  Lines lines;
  Lines bars;
  size_t count = 1;
};
Sheet layOut(Page page, Window window, size_t sheetNumber = 1);
bool isShownAsBox(const Page& page, Window window);
// So that longer texts don't move them under the mouse
void moveContinueButtonsToEnd(Page& page);

std::string pageText(Page page);

}  // namespace club::terminal
