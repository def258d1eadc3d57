// Dialogs and events of the home screen
#pragma once

#include "core/EventSystem.h"
#include "game/bars/ScreenLinks.h"

namespace club {

inline constexpr Dialog<void()> PlayModes{"ui/controllers/startGame/StartGameMainCtrl"};
inline constexpr Dialog<void()> Menu{"ui/controllers/home/MenuCtrl"};
inline constexpr Dialog<void()> VipContact{"ui/controllers/showgirl/ShowGirlCtrl"};
inline constexpr Dialog<void()> BuyInfoBoard{"ui/controllers/home/BuyInfoBoardCtrl"};

bool anyModeNeedsAttention();

// Sent when the player leaves the beginners' carnival
inline constexpr Event<> CarnivalRedPoint_RefreshHomeEvent{"CarnivalRedPoint_RefreshHomeEvent"};

}  // namespace club
