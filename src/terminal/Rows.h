// Makes lines of a list: a table where it fits, its rows beside each other where they are short, and else each row
// as long as it is.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"

namespace club::terminal {

std::string numbered(const Choice& choice);  // "5a buy"
// Each with the lines that belong together
std::vector<Lines> linesOf(std::vector<Entry> rows, size_t width);

}  // namespace club::terminal
