// Shows a dialog for a new player level, then dialogs for unlocked features, and then sends an event:
//
//   whileShown.on(LevelUpAndFunctionNoticeEnd, [this] { next(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
