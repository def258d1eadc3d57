// Finds out which choices only lead on, and which cost something or decide something. Enter, the guard against slips and
// the bots depend on that.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void addConsequences(Page& page);
bool hasPrice(const View& button);

}  // namespace club::terminal
