// A match from above: the footballers on the grass, in their shirts. It has the size that the window gives it, from the
// first minute to the last, and what there is to read or to choose stands beside it.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Layout.h"

namespace club::terminal {

Lines pitchFromAbove(const match::MatchScene& match, int rows, int columns,
                     const std::vector<Choice>& choices = {}, const View* meant = nullptr);
// With the page beside it. Who would get the ball by what is meant is marked.
Sheet layOutMatch(const match::MatchScene& match, const Page& page, Window window, const View* meant);
std::string directionOf(const match::OptionButton& option);  // as it's seen there

}  // namespace club::terminal
