// Turns a page into lines. Tabs stay below the title, and bars and the way back at the bottom. If the rest is longer than
// the window, it has several sheets, which keep parts together where possible.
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
  Lines lines;       // without the bars
  Lines bars;        // at the bottom of the window
  size_t count = 1;  // of sheets
};
Sheet layOut(Page page, Window window, size_t sheet = 1);  // the first sheet follows the last one
bool isBoxed(const Page& page, Window window);             // whether it is a frame over the screen
// Returns the sheet with the choice: `shown` if the choice is there, too.
size_t sheetNumberFor(const Choice& choice, Page page, Window window, size_t shown);

std::string printed(Page page);  // without sheets, for logs and tests

}  // namespace club::terminal
