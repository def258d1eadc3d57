#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr RawEndpoint buildInfo{"build/info"};
inline constexpr Endpoint buildUpgrade{"build/upgrade", "type"};
inline constexpr Endpoint buildUpgradeCompleted{"build/upgradeCompleted"};
inline constexpr Endpoint setMatchWeatherTech{"build/setMatchWeatherTech", "matchType", "type"};
inline constexpr Endpoint setMatchGrassTech{"build/setMatchGrassTech", "matchType", "type"};

}  // namespace club::req
