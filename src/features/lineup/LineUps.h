// The line-up editor and its dialogs, which take a part of a line-up and answer with a new one, or not at
// all.
//
//   const Value chosen = co_await ask(FormationChoice, team["formationID"], selectedType);
//   if (!chosen.absent()) edit->changeFormation(chosen["formationID"]);
#pragma once

#include "tessel/Screen.h"

namespace club::lineup {

inline constexpr Screen<Value> LineUp{
    "ui/controllers/formation/FormationPageCtrl"};  // may go on with a `LineUpEdit`

inline constexpr Screen<> TeamChoice{"ui/controllers/formation/FormationSelectTeamPageCtrl"};

// Answers {formationID, selectedType}: see `PlayerTeamsModel`
inline constexpr Screen<int, int> FormationChoice{"ui/scene/formation/FormationSelectView"};
// The team that is being edited. Answers a record of the special roles.
inline constexpr Screen<Value> KeyPlayerChoice{"ui/scene/formation/FormationKeyPlayerView"};
// `tactics` of a line-up, and whether it can be confirmed only once something was touched
inline constexpr Screen<Value, bool> TacticsChoice{"ui/scene/formation/FormationTacticsView"};
// A list of position codes
inline constexpr Screen<Value> PositionChoice{"ui/scene/formation/FormationWaitPlayerFilterView"};

}  // namespace club::lineup
