// A match from above: shirt numbers and the ball on the grass.
#pragma once

#include <string>
#include <vector>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Layout.h"

namespace club::terminal {

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows);
void makeRoomForPitch(const match::MatchScene& match, Window window, Page& page);
void addPitch(const match::MatchScene& match, Window window, Lines& lines);  // of the page, in their place
std::string whereTo(const match::OptionButton& option);                      // as it's seen there

}  // namespace club::terminal
