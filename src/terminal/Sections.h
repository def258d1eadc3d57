// Turns a section of the page into lines: its heading, texts, buttons and rows.
#pragma once

#include <string>
#include <vector>

#include "terminal/Lines.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isButton(const Entry& entry);  // even if it can't be used now
bool isMainAction(const Entry& entry);
std::string entryText(const Entry& entry);
std::string looseText(const Entry& entry);  // with its choices

// Lines that must stay on the same sheet, such as a heading and the first row, are together.
std::vector<Lines> linesOf(Section section, size_t width);
Lines allLines(const std::vector<Section>& sections, size_t width);

}  // namespace club::terminal
