// Lets the player switch between the publisher's kits and the club's own kits. The crest changes with
// the kit.
#pragma once

#include "tessel/Screen.h"

namespace club::settings {

// `settings` is the server's record, which this screen updates. `kit` is "Brennor" or "Tavelor".
inline constexpr Scene<void(Value settings, std::string kit)> SpecialTeam{
    "ui/controllers/settings/SpecialTeamCtrl"};

}  // namespace club::settings
