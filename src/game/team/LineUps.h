// The dialogs of a line-up's editor, which take a part of it and answer with a new one, or not at all.
//
//   const Value chosen = co_await ask(FormationChoice, team["formationID"], selectedType);
//   if (!chosen.absent()) edit->changeFormation(chosen["formationID"]);
#pragma once

#include "tessel/Screen.h"

namespace club::team {

inline constexpr Dialog<void()> TeamChoice{"ui/controllers/formation/FormationSelectTeamPageCtrl"};

// Answers {formationID, selectedType}: see `PlayerTeamsModel`
inline constexpr Dialog<Value(int formationID, int selectedType)> FormationChoice{
    "ui/scene/formation/FormationSelectView"};
// The team that is being edited. Answers a record of the special roles.
inline constexpr Dialog<Value(Value team)> KeyPlayerChoice{"ui/scene/formation/FormationKeyPlayerView"};
// Position codes
inline constexpr Dialog<Value(Value codes)> PositionChoice{
    "ui/scene/formation/FormationWaitPlayerFilterView"};

}  // namespace club::team
