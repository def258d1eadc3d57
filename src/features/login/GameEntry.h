// Enters the game on the selected server.
#pragma once

#include <string>

namespace club::login {

void enterGame(const std::string& clubName = "");

}  // namespace club::login
