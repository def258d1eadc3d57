// What marks a button without being a part of it: red dots, where something waits, a beginner's arrow, and
// the tutorial's hand.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

bool describesNeighbour(const Node& node);  // so it says nothing itself
void addMarks(const Node& root, Page& page);
std::string withoutMarks(std::string text);

}  // namespace club::terminal
