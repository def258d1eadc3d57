// The screens on the way into the game.
#pragma once

#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<> Login{"ui/controllers/login/LoginCtrl"};

}  // namespace club
