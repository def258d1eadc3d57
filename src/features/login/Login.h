// Dialogs of the login screen
#pragma once

#include "tessel/Screen.h"

namespace club::login {

inline constexpr Dialog<void()> AccountLogin{"ui/controllers/login/AccountCtrl"};
inline constexpr Dialog<void()> CreateRole{"ui/controllers/login/CreateRoleCtrl"};
inline constexpr Dialog<void()> ServerList{"ui/controllers/login/ServerListCtrl"};

}  // namespace club::login
