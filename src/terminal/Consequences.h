// Finds the page's main action, and choices that the player shouldn't make by accident, such as a purchase.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void classifyChoices(Page& page);
bool isIrreversible(const View& button);
// For buttons that aren't exits. A `BackButton` among them, such as `btnConfirm` below a result, only closes its
// dialog.
bool isContinueButton(const View& button);

}  // namespace club::terminal
