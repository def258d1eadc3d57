// Makes lines of a list: a table under one line of captions where it fits, its rows beside each other where they are
// short, and else each row as long as it is. How a row stands is a single sign before its words, so that nothing moves
// when that changes.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string marked(std::string words, Style look);                    // behind a sign for how it stands
std::string shownAs(const Choice& choice, const std::string& words);  // behind its key, too
std::string shown(const Choice& choice);                              // "[5a] buy"
// Each with the lines that belong together
std::vector<Lines> linesOf(const std::vector<Entry>& rows, size_t width);

}  // namespace club::terminal
