// What all editors of line-ups ask the player, outside a match and in one.
#pragma once

#include <optional>

#include "game/team/LineUpEdit.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEdit> edit);
Task<> selectKeyPlayers(std::shared_ptr<LineUpEdit> edit);

// Before the editor closes. It stays open if he doesn't decide.
Task<std::optional<bool>> confirmSaving();

}  // namespace club::team
