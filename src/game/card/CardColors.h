// The colours of the text on a card. A `quality` of type string is a `qualityTag`, such as "6_Plus".
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club {

const Gradient& getNameGradient(const std::string& quality);
const Gradient& getLevelGradient(const std::string& quality);
Gradient getCircleCardNameGradient(int quality);
Color getFormationCardLevelAndPowerColor(int quality);  // in line-ups

}  // namespace club
