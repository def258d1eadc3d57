// Finds the page's main action, and choices that the player shouldn't make by accident, such as a purchase.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void classifyChoices(Page& page);
bool isContinueButton(const View& button);
bool isPurchase(const View& button);  // false if it costs only energy or a ticket
bool costsTicket(const View& button);

}  // namespace club::terminal
