// Draws pictures with characters, such as a formation or the rounds of a cup.
#pragma once

#include <string>
#include <vector>

#include "terminal/Page.h"

namespace club::terminal {

void collectDrawings(const Node& node, std::vector<Drawing>& drawings);
size_t widthBesideDrawings(const Page& page, size_t width);
bool placeDrawings(const Page& page, Window window, Lines& lines);  // returns false if none fits

}  // namespace club::terminal
