// Shows a dialog for a new player level, then one for each unlocked feature, and then sends an event:
//
//   whileShown.on(LevelUpAndFunctionNoticeEnd, [this] { next(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
