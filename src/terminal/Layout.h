// Makes lines of a page. What has a place of its own keeps it: tabs under the title, the bars and the way
// back at the bottom. The rest lies between, and where it's longer than the window, it has several sheets, each with
// whole parts while that can be.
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
  Lines lines;       // from the title on
  Lines bars;        // at the bottom of the window
  size_t count = 1;  // of sheets
};
Sheet layOut(Page page, Window window, size_t sheet = 1);  // after the last one comes the first
bool isBoxed(const Page& page, Window window);             // a dialog, in a frame over the screen
// The one that shows, if it stands there or on all of them, else its own
size_t sheetWith(const Choice& choice, Page page, Window window, size_t shown);

std::string printed(Page page);  // all of it, for who reads along

}  // namespace club::terminal
