// From the chosen server into the game: an old player goes home, a new one gets his club and plays a first
// match before he founds it.
#pragma once

#include <string>

namespace club::login {

void enterGame(const std::string& clubName = "");  // which he may also give later

}  // namespace club::login
