// The dialog that searches among cards. It starts from the search in force, and tells of a new one.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Dialog<void(Value search)> Search{"ui/controllers/playerList/PlayerSearchCtrl"};
inline constexpr Event<Value> Searched{
    "PlayerSearch_Confirmed"};  // what is searched for now: see CardOrder.h

}  // namespace club::cardList
