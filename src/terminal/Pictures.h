// Describes pictures in words.
#pragma once

#include <string>
#include <string_view>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

std::string describeCardPart(const Image& picture);       // such as "S+" or "(with a sticker)"
std::string currencyFromIconPath(std::string_view path);  // such as "diamonds"
std::string describePicture(const Image& picture);
std::string presetCrestId(const Image& picture);  // "" if a player designed the crest
std::string describeKit(const PlayerModel& model);

}  // namespace club::terminal
