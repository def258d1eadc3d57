// Turns a list into lines: a table with one line of captions if it fits, with short rows beside each other. The state
// of a row is a single sign before its name, so nothing moves if the state changes.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string marked(std::string words, Style look);                             // with a sign for the state
std::string choiceWithNumber(const Choice& choice, const std::string& words);  // with its number, too
std::string shown(const Choice& choice);                                       // "[5a] buy"
// Returns blocks of lines that stay together.
std::vector<Lines> linesOf(const std::vector<Entry>& rows, size_t width);

}  // namespace club::terminal
