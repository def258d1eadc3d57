// Turns a list into lines: a table with one line of captions if the table fits. Short rows are beside each
// other. The character before a row's name shows the row's state, so nothing moves when the state changes.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string marked(std::string words, Style look);  // starts with a character for the state
// Starts with the choice's number
std::string choiceWithNumber(const Choice& choice, const std::string& words);
std::string shown(const Choice& choice);  // such as "[5a] buy"
// Returns groups of lines that stay together.
std::vector<Lines> linesOf(const std::vector<Entry>& rows, size_t width);

}  // namespace club::terminal
