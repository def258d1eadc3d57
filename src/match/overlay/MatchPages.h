// The pages on which the player changes the line-up and the tactics during a match. Both open as dialogs over
// the match.
#pragma once

namespace club::match {

void openLineUp();
void openTactics();

}  // namespace club::match
