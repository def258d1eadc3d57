// Enters the game on the selected server. New players first play a match, then choose their club's
// crest, kit and name.
#pragma once

#include <string>

namespace club::login {

void enterGame(const std::string& clubName = "");

}  // namespace club::login
