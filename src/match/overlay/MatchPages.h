// Changes to the player's team during a match. Both pages open as dialogs over the match.
#pragma once

namespace club::match {

void openLineUp();
void openTactics();

}  // namespace club::match
