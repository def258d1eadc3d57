// Raising the buildings and technologies of the grounds, one at a time, and the dialogs in which that begins.
// They go by their types (`CourtBuildType`).
#pragma once

#include "host/Task.h"
#include "tessel/Screen.h"

namespace club::grounds {

// The stadium, which the tutorial looks for; the scouts or the car park; what stands in the stadium or is
// developed in the hall
inline constexpr Dialog<void(Value type)> Stadium{"ui/controllers/court/CourtStadiumBuildCtrl"},
    Building{"ui/controllers/court/CourtBuildCtrl"},
    SubBuilding{"ui/controllers/court/CourtSubsidiaryBuildCtrl"};
inline constexpr Dialog<void()> TechnologyHall{"ui/controllers/court/technologyHall/TechnologyHallCtrl"};
inline constexpr Dialog<void(Value type, int level)> LevelUpNotice{"ui/controllers/court/LevelUpNoticeCtrl"};

// Both go on when the dialog in which they were asked for has closed.
Task<> upgrade(Value type);
Task<> finishAtOnce(Value type);

// While the grounds show: asks the server what has become of an upgrade as soon as its time is over.
Task<> watchConstruction();

}  // namespace club::grounds
