// The dialogs of a line-up editor. Most edit a part of the line-up and return the new version, or nothing if
// the player cancels.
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
// Returns the `pcid` for each key role, as in {"captain": 1234}.
inline constexpr Dialog<Value(Value team)> KeyPlayerChoice{"ui/scene/formation/FormationKeyPlayerView"};
inline constexpr Dialog<Value(Value codes)> PositionChoice{
    "ui/scene/formation/FormationWaitPlayerFilterView"};

}  // namespace club::team
