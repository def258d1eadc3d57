// Describes pictures in words.
#pragma once

#include <string>

#include "host/Graphics.h"
#include "host/PlayerBuilder.h"

namespace club::terminal {

std::string qualityOf(const Image& picture);         // such as "S+" for the frame of a card
std::string describeCardPart(const Image& picture);  // such as "(with a sticker)"
std::string describePicture(const Image& picture);
std::string describeShirt(const PlayerModel& model);
// The two main colours of the first crest or kit, or "" in a terminal without colours
std::string crestOrKitColorSample(const Node& node);
std::string crestColorSampleBeside(const Node& nameText);
std::string progressBarText(const Image& picture);

}  // namespace club::terminal
