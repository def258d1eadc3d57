// Shows a dialog for a new player level, and then dialogs for unlocked features. An event reports the end:
//
//   whileShown.on(LevelUpAndFunctionNoticeEnd, [this] { next(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
