// Enters the game on the selected server. A returning player goes to the home screen. A new player gets a
// club, plays a first match, and then creates the club's identity.
#pragma once

#include <string>

namespace club::login {

void enterGame(const std::string& clubName = "");  // the name may also be given later

}  // namespace club::login
