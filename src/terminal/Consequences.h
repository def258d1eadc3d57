// Distinguishes choices that only continue to the next page from choices that cost or decide something. The
// Enter key and the bots rely on this.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void markConsequences(Page& page);
bool hasPrice(const View& button);

}  // namespace club::terminal
