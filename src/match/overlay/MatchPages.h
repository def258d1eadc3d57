// Dialogs for changing the line-up and the tactics during a match.
#pragma once

namespace club::match {

void openLineUp();
void openTactics();

}  // namespace club::match
