// Upgrades of buildings and technologies, one at a time, and the dialogs that start them. Buildings and
// technologies are identified by type (`CourtBuildType`).
#pragma once

#include "host/Task.h"
#include "tessel/Screen.h"

namespace club::grounds {

// `Stadium` is separate, because the tutorial refers to this dialog. `Building` is for the scouts and the car
// park. `SubBuilding` is for buildings in the stadium and for technologies.
inline constexpr Dialog<void(Value type)> Stadium{"ui/controllers/court/CourtStadiumBuildCtrl"},
    Building{"ui/controllers/court/CourtBuildCtrl"},
    SubBuilding{"ui/controllers/court/CourtSubsidiaryBuildCtrl"};
inline constexpr Dialog<void()> TechnologyHall{"ui/controllers/court/technologyHall/TechnologyHallCtrl"};
inline constexpr Dialog<void(Value type, int level)> LevelUpNotice{"ui/controllers/court/LevelUpNoticeCtrl"};

// Start both tasks with `launch`, because they must continue if the dialog closes.
Task<> upgrade(Value type);
Task<> finishImmediately(Value type);

// Requests the result of an upgrade when its time is over. Run this task while the grounds are visible.
Task<> watchConstruction();

}  // namespace club::grounds
