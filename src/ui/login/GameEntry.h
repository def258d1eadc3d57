// From the chosen server into the game: an old player goes home, a new one gets his club and plays a first
// match before he founds it.
#pragma once

namespace club {

void enterGame();

}  // namespace club
