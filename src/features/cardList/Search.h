#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Dialog<void(Value search)> Search{"ui/controllers/playerList/PlayerSearchCtrl"};

inline constexpr Dialog<void(Value search)> FieldSearch{"ui/controllers/cardIndex/SearchDlgCtrl"},
    QualitySearch{"ui/controllers/cardIndex/QualitySearchCtrl"};
inline constexpr Dialog<Value(Value skills)> SkillChoice{"ui/controllers/cardIndex/SelectSkillsDlgCtrl"};

// The argument is a search (see `CardOrder.h`).
inline constexpr Event<Value> SearchConfirmed{"PlayerSearch_Confirmed"};

}  // namespace club::cardList
