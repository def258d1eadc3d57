// How detailed the 3D scenes are: "low", "middle" or "high". The player's own choice, which begins with what
// suits the device.
#pragma once

#include <string>

namespace club {

std::string getQualityLevel();

}  // namespace club
