// Draws a match from above, with the footballers' shirt numbers and the options that the player can choose.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Layout.h"

namespace club::terminal {

Color shirtColor(const Value& team, const char* kitField = "currentUseShirt");
Lines pitchFromAbove(const match::MatchScene& match, int rows, int columns,
                     const std::vector<Choice>& choices = {});
Sheet layOutMatch(const match::MatchScene& match, const Page& page, Window window, size_t sheetNumber = 1);

}  // namespace club::terminal
