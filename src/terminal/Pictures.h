// Describes in words what a picture shows, such as the quality of a card or a currency.
#pragma once

#include <string>
#include <string_view>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

// Describes a picture on a card, which can show the card's quality, such as "S+", its rebirths or a sticker.
// Like the functions below, returns "" for unknown pictures.
std::string describeCardPart(const Image& part);
std::string currencyFromIconPath(std::string_view path);  // such as "diamonds"
std::string describePicture(const Image& picture);
std::string presetCrestId(const Image& picture);  // "" if a player designed the crest
std::string describeKit(const PlayerModel& model);

}  // namespace club::terminal
