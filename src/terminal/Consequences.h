// What a touch does to the player, as far as the page tells it before: it leads on, or it costs something. Enter,
// the guard against slips and whoever plays by himself ask here, so that no screen's buttons are known by name.
#pragma once

#include "terminal/Page.h"

namespace club::terminal {

void addConsequences(Page& page);
bool hasPrice(const View& button);

}  // namespace club::terminal
