// What a picture tells that no text says, by its path: the quality of a card, what is paid with.
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club::terminal {

std::string qualityIn(const Image& frame);     // "S+", or "" if it's no card's
std::string currencyIn(const Image& picture);  // "diamonds", or ""

}  // namespace club::terminal
