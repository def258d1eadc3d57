// The dialogs of a line-up editor. Each dialog takes a part of the line-up, and returns the new part, or
// absent if the player cancels.
//
//   const Value chosen = co_await ask(FormationChoice, team["formationID"], selectedType);
//   if (!chosen.isAbsent()) edit->changeFormation(chosen["formationID"]);
#pragma once

#include "tessel/Screen.h"

namespace club::team {

inline constexpr Dialog<void()> TeamChoice{"ui/controllers/formation/FormationSelectTeamPageCtrl"};

// Returns {formationID, selectedType}, which `PlayerTeamsModel` explains.
inline constexpr Dialog<Value(int formationID, int selectedType)> FormationChoice{
    "ui/scene/formation/FormationSelectView"};
// Takes the edited team. Returns a record of the key players.
inline constexpr Dialog<Value(Value team)> KeyPlayerChoice{"ui/scene/formation/FormationKeyPlayerView"};
// Takes and returns position codes.
inline constexpr Dialog<Value(Value codes)> PositionChoice{
    "ui/scene/formation/FormationWaitPlayerFilterView"};

}  // namespace club::team
