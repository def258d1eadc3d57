// Marks choices that the player shouldn't make by accident, such as a purchase.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void markConsequences(Page& page);
bool hasPrice(const View& button);

}  // namespace club::terminal
