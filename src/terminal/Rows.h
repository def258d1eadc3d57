// Lays out the rows of a list as lines of text.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string marked(std::string words, Style look);  // "×Shop" for "Shop (locked)"
std::string numberedText(const Choice& choice, const std::string& words);
std::string shown(const Choice& choice);
std::vector<Lines> linesOf(const std::vector<Entry>& rows, size_t width);

}  // namespace club::terminal
