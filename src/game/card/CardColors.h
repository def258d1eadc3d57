// The colours of the text on a card. `quality` is "1" to "7", or "6_Plus" for a plus card of quality 6.
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club {

const Gradient& getNameColor(const std::string& quality);
const Gradient& getLevelGradientColor(const std::string& quality);
Gradient getNameGradientColorWithCircleCard(int quality);
Color getFormationCardLevelAndPowerColor(int quality);  // in line-ups

}  // namespace club
