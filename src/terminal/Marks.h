// Finds the button for each mark: a red dot, an arrow for beginners, or the tutorial's hand.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void addMarks(const Node& root, Page& page);

}  // namespace club::terminal
