// The colours of the text on a card. A `quality` of type string is a `qualityTag`, such as "6_Plus".
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club {

// Despite its name, `getNameColor` returns a gradient.
const Gradient& getNameColor(const std::string& quality);
const Gradient& getLevelGradientColor(const std::string& quality);
Gradient getNameGradientColorWithCircleCard(int quality);
Color getFormationCardLevelAndPowerColor(int quality);  // in line-ups

}  // namespace club
