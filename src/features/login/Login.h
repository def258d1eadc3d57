// The screens on the way into the game.
#pragma once

#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<> Login{"ui/controllers/login/LoginCtrl"};
inline constexpr Screen<> AccountLogin{"ui/controllers/login/AccountCtrl"};
inline constexpr Screen<> CreateRole{"ui/controllers/login/CreateRoleCtrl"};
inline constexpr Screen<> ServerList{"ui/controllers/login/ServerListCtrl"};
inline constexpr Screen<Value> Notice{"ui/controllers/login/NoticeCtrl"};  // of a sales channel, if known

}  // namespace club
