// Saves the current screen, so that the player can return to it after a match.
#pragma once

namespace club::match {

void suspendCurrentScreen();

}  // namespace club::match
