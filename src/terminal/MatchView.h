// The match in the terminal: the pitch from above with the shirt numbers and the ball.
#pragma once

#include <string>
#include <vector>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Page.h"

namespace club::terminal {

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows);
std::string whereTo(const match::OptionButton& option);  // as it's seen there
std::string scoreLine(const match::MatchScene& match);   // with teams and clock
void addCommentary(Page& page);
void addPriceOfSkipping(const match::MatchScene& match, Page& page);

}  // namespace club::terminal
