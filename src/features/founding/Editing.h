// A club that exists changes its crest and kits, from the settings.
#pragma once

#include <string>

#include "tessel/Screen.h"

namespace club {

// The tab to begin with: "border", "color", "icon" or "ribbon"
inline constexpr Screen<std::string> CrestEditor{"ui/controllers/teamCreate/TeamLogoModifyCtrl"};
// Whether it's the home kit, and the tab: "mask" or "color"
inline constexpr Screen<bool, std::string> KitEditor{"ui/controllers/teamCreate/TeamUniformModifyCtrl"};

}  // namespace club
