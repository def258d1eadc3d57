// The tabs of the Talmira League's `Competition` screen
#pragma once

#include "tessel/Screen.h"

namespace club::arena {

inline constexpr Scene<void(Value board, std::string zone)> GroupsPage{
    "ui/controllers/arena/schedule/GroupPageCtrl"},
    BracketPage{"ui/controllers/arena/schedule/ArenaOutPageCtrl"},
    KnockoutListPage{"ui/controllers/arena/schedule/ArenaOutSchedulePageCtrl"};

}  // namespace club::arena
