// Finds the page's main action, and choices that the player shouldn't make by accident, such as a purchase.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void classifyChoices(Page& page);
bool isContinueButton(const View& button);

}  // namespace club::terminal
