// What stands behind the tabs of a competition. Each shows the server's board, which may not be there yet.
#pragma once

#include "tessel/Screen.h"

namespace club::arena {

inline constexpr Scene<void(Value board, std::string zone)> GroupsPage{
    "ui/controllers/arena/schedule/GroupPageCtrl"},
    BracketPage{"ui/controllers/arena/schedule/ArenaOutPageCtrl"},
    KnockoutListPage{"ui/controllers/arena/schedule/ArenaOutSchedulePageCtrl"};

}  // namespace club::arena
