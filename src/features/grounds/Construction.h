// Upgrades buildings and technologies, one at a time. `type` is a key of the table `Building`.
#pragma once

#include "host/Task.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::grounds {

// `ChildBuilding` shows a technology or a part of the stadium.
inline constexpr Dialog<void(Value type)> Stadium{"ui/controllers/court/CourtStadiumBuildCtrl"},
    Building{"ui/controllers/court/CourtBuildCtrl"},
    ChildBuilding{"ui/controllers/court/CourtSubsidiaryBuildCtrl"};
inline constexpr Dialog<void()> TechnologyHall{"ui/controllers/court/technologyHall/TechnologyHallCtrl"};
inline constexpr Dialog<void(Value type, int level)> LevelUpNotice{"ui/controllers/court/LevelUpNoticeCtrl"};

inline constexpr Endpoint buildInfo{"build/info"};
inline constexpr Endpoint buildUpgrade{"build/upgrade", "type"};
inline constexpr Endpoint buildUpgradeCompleted{"build/upgradeCompleted"};

// Start both tasks with `launch`, because they must continue if the dialog closes.
Task<> upgrade(Value type);
Task<> finishUpgradeImmediately(Value type);

// Reloads the grounds when an upgrade's time is over. Run this task while they are visible.
Task<> watchConstruction();

}  // namespace club::grounds
