// What the player may change of his side while the match goes on. Both pages lie over the match as dialogs.
#pragma once

namespace club::match {

void openLineUp();
void openTactics();

}  // namespace club::match
