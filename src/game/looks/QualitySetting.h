#pragma once

#include "core/Device.h"

namespace club {

PerformanceLevel getQualityLevel();
void switchQuality(PerformanceLevel level);
const char* qualityName(PerformanceLevel level);

}  // namespace club
