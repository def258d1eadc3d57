// Describes in words what a picture shows, such as the quality of a card or a currency.
#pragma once

#include <string>
#include <string_view>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

// These functions return "" for all other pictures.
// Such as "S+" for a card's quality; also describes rebirths and stickers
std::string describeCardPart(const Image& part);
std::string currencyIn(std::string_view path);  // such as "diamonds"
// Describes a crest by its motif or its colours, such as "red and white"
std::string describePicture(const Image& picture);
std::string presetCrestId(const Image& picture);    // its id
std::string describeKit(const PlayerModel& model);  // such as "blue and white, pattern 09"

}  // namespace club::terminal
