// Lets the player's club wear the kits and the crest of a special club instead of its own.
#pragma once

#include "tessel/Screen.h"

namespace club::settings {

// In `settings`, `logoShirt` is {useSpecific, specificTeam}. `kit` is "Brennor" or "Tavelor".
inline constexpr Scene<void(Value settings, std::string kit)> SpecialTeam{
    "ui/controllers/settings/SpecialTeamCtrl"};

}  // namespace club::settings
