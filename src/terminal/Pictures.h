// What a picture tells that no text says, by its path: the quality of a card, what is paid with.
#pragma once

#include <string>
#include <string_view>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

std::string cardWordsIn(const Image& part);     // of a card: its quality "S+", rebirths, stickers; or ""
std::string currencyIn(std::string_view path);  // "diamonds", or ""

std::string describePicture(
    const Image& picture);  // the figure of a crest or logo, or colours: "red and white"
std::string presetCrestIn(const Image& picture);  // its id, or ""
std::string kitOn(const PlayerModel& model);

}  // namespace club::terminal
