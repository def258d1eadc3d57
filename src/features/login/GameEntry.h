// Enters the game on the selected server.
#pragma once

#include <string>

namespace club::login {

// `clubName` is for a player who has no club on this server yet.
void enterGame(const std::string& clubName = "");

}  // namespace club::login
