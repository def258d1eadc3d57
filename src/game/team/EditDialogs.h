// Opens the dialogs from `LineUps.h`, and applies the player's choices to a `LineUpEditor`.
#pragma once

#include <optional>

#include "game/team/LineUpEditor.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEditor> edit);
Task<> selectCaptainAndTakers(std::shared_ptr<LineUpEditor> edit);

// Returns true to save, false to discard the changes, or nothing to keep editing.
Task<std::optional<bool>> askWhetherToSave();

}  // namespace club::team
