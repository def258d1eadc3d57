// What the home's own files share.
#pragma once

#include "core/EventSystem.h"
#include "game/bars/Leads.h"

namespace club {

inline constexpr Dialog<void()> PlayModes{"ui/controllers/startGame/StartGameMainCtrl"};  // the hub over it
inline constexpr Dialog<void()> Menu{"ui/controllers/home/MenuCtrl"};                     // of all else
inline constexpr Dialog<void()> VipContact{"ui/controllers/showgirl/ShowGirlCtrl"};
inline constexpr Dialog<void()> BuyInfoBoard{"ui/controllers/home/BuyInfoBoardCtrl"};

bool hasWaitingMode();  // for him, in the hub

// The beginners' carnival was left: the home asks the server anew what is on.
inline constexpr Event<> CarnivalRedPoint_RefreshHomeEvent{"CarnivalRedPoint_RefreshHomeEvent"};

}  // namespace club
