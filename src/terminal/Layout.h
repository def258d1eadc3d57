// Makes lines of a page. What has a place of its own keeps it: tabs under the title, the bars and the way
// back at the bottom. The rest lies between, and where it's longer than the window, it has several sheets;
// then what can be touched comes before what can only be read.
#pragma once

#include <string>
#include <vector>

#include "terminal/Page.h"

namespace club::terminal {

struct Window {
  size_t rows = 0, columns = 0;
  bool operator==(const Window&) const = default;
};

struct Sheet {
  std::vector<std::string> lines;  // from the title on
  std::vector<std::string> bars;   // at the bottom of the window
  size_t count = 1;                // of sheets
};
Sheet layOut(Page page, Window window, size_t sheet = 1);  // after the last one comes the first

std::vector<std::string> wrapped(const std::string& text, size_t width);  // at blanks
std::string printed(Page page);                                           // all of it, for who reads along

}  // namespace club::terminal
