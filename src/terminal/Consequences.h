// Finds out which choices only continue, and which choices cost or decide something. Enter, the protection
// against typing errors and the bots rely on this.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void markConsequences(Page& page);
bool hasPrice(const View& button);

}  // namespace club::terminal
