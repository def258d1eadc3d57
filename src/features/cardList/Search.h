// The dialogs that search for cards
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::cardList {

// `CardOrder.h` describes the fields of a search.
inline constexpr Dialog<void(Value search)> Search{"ui/controllers/playerList/PlayerSearchCtrl"};

// Simpler versions of `Search`
inline constexpr Dialog<void(Value search)> FieldSearch{"ui/controllers/cardIndex/SearchDlgCtrl"},
    QualitySearch{"ui/controllers/cardIndex/QualitySearchCtrl"};
inline constexpr Dialog<Value(Value skills)> SkillChoice{"ui/controllers/cardIndex/SelectSkillsDlgCtrl"};

inline constexpr Event<Value> SearchConfirmed{"PlayerSearch_Confirmed"};

}  // namespace club::cardList
