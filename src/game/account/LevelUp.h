// Shows a dialog for a new player level, and then a dialog for each feature that the level unlocks. The event
// `UserLevelUp` starts the dialogs. An event reports their end:
//
//   whileShown.on(LevelUpAndFunctionNoticeEnd, [this] { next(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
