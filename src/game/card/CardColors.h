// The colours of a card's texts, by its quality: 1 to 7, or "6_Plus" for a special card of quality 6.
#pragma once

#include <string>

#include "host/Graphics.h"

namespace club {

const Gradient& getNameColor(const std::string& quality);  // of a full card; of its positions, too
const Gradient& getLevelGradientColor(const std::string& quality);
// On a round card
Gradient getNameGradientColorWithCircleCard(int quality);
Color getFormationCardLevelAndPowerColor(int quality);  // in line-ups

}  // namespace club
