// Dialogs that search among cards. Each starts from the search in force, and tells of a new one.
#pragma once

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::cardList {

inline constexpr Dialog<void(Value search)> Search{"ui/controllers/playerList/PlayerSearchCtrl"};

// Smaller ones: one of each kind, or a quality alone
inline constexpr Dialog<void(Value search)> FieldSearch{"ui/controllers/cardIndex/SearchDlgCtrl"},
    QualitySearch{"ui/controllers/cardIndex/QualitySearchCtrl"};
inline constexpr Dialog<Value(Value skills)> SkillChoice{"ui/controllers/cardIndex/SelectSkillsDlgCtrl"};

inline constexpr Event<Value> Searched{
    "PlayerSearch_Confirmed"};  // what is searched for now: see CardOrder.h

}  // namespace club::cardList
