#pragma once

#include <optional>

#include "game/team/LineUpEdit.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEdit> edit);
Task<> selectKeyPlayers(std::shared_ptr<LineUpEdit> edit);

// Returns the player's answer, or nothing if the editor should stay open.
Task<std::optional<bool>> askWhetherToSave();

}  // namespace club::team
