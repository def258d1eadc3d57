/*
 * Gives the stored quality level, and derives it from the device's level and stores it when there
 * is none yet.
 */
#include "ui/looks/QualitySetting.h"

#include "core/Device.h"
#include "tessel/StoreKeys.h"

namespace club {

std::string getQualityLevel() {
  if (stored::QualityLevel.get().text().empty()) {
    // In the order of the device's levels, whose value is the index: 0 gives "low", 2 gives
    // "high".
    constexpr const char* levels[] = {"low", "middle", "high"};
    stored::QualityLevel.set(levels[static_cast<int>(device().level)]);
  }
  return stored::QualityLevel.get().text();
}

}  // namespace club
