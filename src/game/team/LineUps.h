// The dialogs of the line-up editor
//
//   const Value chosen = co_await ask(FormationChoice, team["formationID"].toint(), selectedType);
//   if (!chosen.isAbsent()) edit->changeFormation(chosen["formationID"]);
#pragma once

#include "tessel/Screen.h"

namespace club::team {

inline constexpr Dialog<void()> TeamChoice{"ui/controllers/formation/FormationSelectTeamPageCtrl"};

// Returns {formationID, selectedType}.
inline constexpr Dialog<Value(int formationID, int selectedType)> FormationChoice{
    "ui/scene/formation/FormationSelectView"};
// Returns the `pcid` for each key role, as in {"captain": 1234}.
inline constexpr Dialog<Value(Value team)> KeyRoleChoice{"ui/scene/formation/FormationKeyPlayerView"};
inline constexpr Dialog<Value(Value codes)> PositionChoice{
    "ui/scene/formation/FormationWaitPlayerFilterView"};

}  // namespace club::team
