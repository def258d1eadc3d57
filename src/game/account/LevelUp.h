// Shows a dialog for a new player level, and then dialogs for the features that the level unlocks. The event
// `UserLevelUp` starts the dialogs. Another event reports their end:
//
//   whileShown.on(LevelUpAndFunctionNoticeEnd, [this] { next(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
