// The graphics quality that the player has selected, or the one that suits the device
#pragma once

#include "core/Device.h"

namespace club {

PerformanceLevel getQualityLevel();
void switchQuality(PerformanceLevel level);
const char* qualityName(PerformanceLevel level);

}  // namespace club
