// The home screen, to which the player comes back from everything. Nothing lies behind it.
//
//   change(Home);
//   go(BuyEnergy);  // asks the server first
#pragma once

#include "tessel/Screen.h"
#include "ui/common/Target.h"

namespace club {

inline constexpr Screen<> Home{"ui/controllers/home/HomeMainCtrl"};

// With `true` it doesn't point to the activity that brings energy.
inline constexpr Target BuyEnergy{"BuyEnergy", Target::Way, "ui/controllers/common/UserStrengthCtrl"};

}  // namespace club
