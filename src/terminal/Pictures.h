// Puts into words what only a picture shows, such as the quality of a card or a currency.
#pragma once

#include <string>
#include <string_view>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

// These return "" for any other picture.
std::string describeCardPart(const Image& part);    // a card's quality "S+", rebirths or stickers
std::string currencyIn(std::string_view path);      // "diamonds"
std::string describePicture(const Image& picture);  // the figure of a crest, or colours: "red and white"
std::string presetCrestId(const Image& picture);    // its id
std::string describeKit(const PlayerModel& model);  // "blue and white, pattern 09"

}  // namespace club::terminal
