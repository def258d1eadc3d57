// Lays out the rows of a list as lines of text.
#pragma once

#include "terminal/Entry.h"
#include "terminal/Lines.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string withSign(const Cell& cell, Style textStyle);  // "×Shop" for a locked shop
std::string numberedText(const Choice& choice, const Cell& text);
std::string numberedLabel(const Choice& choice);
std::vector<Lines> layOutRows(const std::vector<Entry>& rows, size_t width);

}  // namespace club::terminal
