// The level of detail of 3D scenes: the player's choice, or by default the device's level.
#pragma once

#include "core/Device.h"

namespace club {

DeviceLevel getQualityLevel();
void switchQuality(DeviceLevel level);
const char* qualityName(DeviceLevel level);

}  // namespace club
