// The home screen, to which the player comes back from everything. Nothing lies behind it.
//
//   change(Home);
//   go(BuyEnergy);  // asks the server first
#pragma once

#include "core/EventSystem.h"
#include "game/bars/Target.h"
#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<> Home{"ui/controllers/home/HomeMainCtrl"};
inline constexpr Screen<> PlayModes{"ui/controllers/startGame/StartGameMainCtrl"};  // the hub over it
inline constexpr Screen<> VipContact{"ui/controllers/showgirl/ShowGirlCtrl"};

// With `true` it doesn't point to the activity that brings energy.
inline constexpr Target BuyEnergy{"BuyEnergy", Target::Way, "ui/controllers/common/UserStrengthCtrl"};
// Sound, quality, and the club's name, crest and kits
inline constexpr Target Settings{"Settings", Target::Way, "ui/controllers/settings/SettingsCtrl"};

// The beginners' carnival was left: the home asks the server anew what is on.
inline constexpr Event<> CarnivalRedPoint_RefreshHomeEvent{"CarnivalRedPoint_RefreshHomeEvent"};

bool isBeginner();  // an arrow points him to his next match

}  // namespace club
