// A new player founds his club: he chooses a crest, then a home kit, then a name, and arrives at his home.
// Who left on the way goes on where he was.
#pragma once

#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<> CrestCreation{"ui/controllers/teamCreate/TeamLogoCreateCtrl"};
inline constexpr Screen<> KitCreation{"ui/controllers/teamCreate/TeamUniformCtrl"};
inline constexpr Screen<> NameCreation{"ui/controllers/teamCreate/TeamNameCtrl"};

}  // namespace club
