// How detailed the 3D scenes are: as the player has chosen, else as it suits his device.
#pragma once

#include "core/Device.h"

namespace club {

DeviceLevel getQualityLevel();
void switchQuality(DeviceLevel level);  // who keeps what he has needn't have chosen it
const char* qualityName(DeviceLevel level);

}  // namespace club
