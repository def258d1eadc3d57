// Enters the game on the selected server. New players first play a match, then create their club.
#pragma once

#include <string>

namespace club::login {

void enterGame(const std::string& clubName = "");

}  // namespace club::login
