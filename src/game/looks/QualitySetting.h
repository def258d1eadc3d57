// The level of detail of 3D scenes: the player's choice, or the device's level if the player hasn't chosen.
#pragma once

#include "core/Device.h"

namespace club {

DeviceLevel getQualityLevel();
void switchQuality(DeviceLevel level);  // saves the level only if it differs from the current level
const char* qualityName(DeviceLevel level);

}  // namespace club
