// Draws the phone's pictures with characters: the polygon of a footballer's attributes, the formation of a line-up, the
// club's grounds, the rounds of a cup. A drawing stands beside the text if there is room. The text has all facts, so a
// small window needs no drawing.
#pragma once

#include <string>
#include <vector>

#include "host/Graphics.h"
#include "terminal/Layout.h"

namespace club::terminal {

void addDrawings(const Node& node, std::vector<Drawing>& drawings);  // from the object and everything inside
size_t widthBesideDrawings(const Page& page,
                           size_t width);  // of the text; the whole width if there is no room for a drawing
void placeDrawings(const Page& page, Window window, Lines& lines);

std::string crestColorsBeside(const Node& name);  // the two colours of the crest beside a club's name, or ""
std::string progressBarText(const Image& picture);  // a bar that fills, or "" for another picture
bool isProgressBar(const std::string& text);

}  // namespace club::terminal
