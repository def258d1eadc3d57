// Declarations that the home screen's files share
#pragma once

#include "core/EventSystem.h"
#include "game/bars/ScreenLinks.h"

namespace club {

// Lists the game's modes. The start button of the home screen opens this dialog.
inline constexpr Dialog<void()> PlayModes{"ui/controllers/startGame/StartGameMainCtrl"};
inline constexpr Dialog<void()> Menu{"ui/controllers/home/MenuCtrl"};
inline constexpr Dialog<void()> VipContact{"ui/controllers/showgirl/ShowGirlCtrl"};
inline constexpr Dialog<void()> BuyInfoBoard{"ui/controllers/home/BuyInfoBoardCtrl"};

bool hasModeNeedingAttention();

// Sent when the player leaves the beginners' carnival. The home screen then requests the current events
// again.
inline constexpr Event<> CarnivalRedPoint_RefreshHomeEvent{"CarnivalRedPoint_RefreshHomeEvent"};

}  // namespace club
