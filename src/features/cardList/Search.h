// Dialogs that search for cards. Each dialog starts with the current search and announces the new search.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Dialog<void(Value search)> Search{"ui/controllers/playerList/PlayerSearchCtrl"};

// Smaller dialogs: only one position and one quality, or only a quality
inline constexpr Dialog<void(Value search)> FieldSearch{"ui/controllers/cardIndex/SearchDlgCtrl"},
    QualitySearch{"ui/controllers/cardIndex/QualitySearchCtrl"};
inline constexpr Dialog<Value(Value skills)> SkillChoice{"ui/controllers/cardIndex/SelectSkillsDlgCtrl"};

inline constexpr Event<Value> SearchConfirmed{
    "PlayerSearch_Confirmed"};  // the argument is the new search, as described in CardOrder.h

}  // namespace club::cardList
