// Finds the buttons for objects that mark them: red dots, arrows for beginners, and the tutorial's hand.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

bool describesNeighbour(const Node& node);  // and has no text of its own
void addMarks(const Node& root, Page& page);
std::string withoutMarks(std::string text);

}  // namespace club::terminal
