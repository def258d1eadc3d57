#pragma once

#include "core/Device.h"

namespace club {

DeviceLevel getQualityLevel();
void switchQuality(DeviceLevel level);
const char* qualityName(DeviceLevel level);

}  // namespace club
