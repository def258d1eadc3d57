// Draws pictures with characters: the polygon of a footballer's attributes, a formation, the club's grounds,
// and the rounds of a cup. The page's text says the same, so small windows can do without drawings.
#pragma once

#include <string>
#include <vector>

#include "host/Graphics.h"
#include "terminal/Layout.h"

namespace club::terminal {

void collectDrawings(const Node& node, std::vector<Drawing>& drawings);
size_t widthBesideDrawings(const Page& page, size_t width);
void placeDrawings(const Page& page, Window window, Lines& lines);

std::string crestColorsBeside(const Node& name);
std::string progressBarText(const Image& picture);
bool isProgressBarText(const std::string& text);

}  // namespace club::terminal
