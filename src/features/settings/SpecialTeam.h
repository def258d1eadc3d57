// One of the publisher's own kits that the player has bought: he may put it on, with its crest, and take it
// off.
#pragma once

#include "tessel/Screen.h"

namespace club::settings {

// What the server says of the settings, which it keeps up to date, and the kit: "Brennor" or "Tavelor"
inline constexpr Scene<void(Value settings, std::string kit)> SpecialTeam{
    "ui/controllers/settings/SpecialTeamCtrl"};

}  // namespace club::settings
