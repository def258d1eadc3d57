#include "game/looks/QualitySetting.h"

#include "tessel/StoreKeys.h"

namespace club {

using enum PerformanceLevel;

PerformanceLevel getQualityLevel() {
  for (const PerformanceLevel level : {Low, Medium, High})
    if (stored::GraphicsQuality.get() == qualityName(level)) return level;
  return device().performanceLevel;
}

void switchQuality(PerformanceLevel level) {
  if (level != getQualityLevel()) stored::GraphicsQuality.set(qualityName(level));
}

const char* qualityName(PerformanceLevel level) {
  constexpr const char* names[] = {"low", "middle", "high"};
  return names[static_cast<int>(level)];
}

}  // namespace club
