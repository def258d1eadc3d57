// When the manager's level rises, a dialog tells so, and then one for each feature that the level has opened.
// It begins by itself with the event `UserLevelUp`. Who waits for its end listens:
//
//   shown.on(LevelUpAndFunctionNoticeEnd, [this] { goOn(); });
#pragma once

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> LevelUpAndFunctionNoticeEnd{"LevelUpAndFunctionNoticeEnd"};

}  // namespace club
