// Opens the dialogs from `LineUps.h`, and applies the player's choices to a `LineUpEditor`.
#pragma once

#include <functional>
#include <optional>

#include "game/team/LineUpEditor.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEditor> edit);
Task<> selectCaptainAndTakers(std::shared_ptr<LineUpEditor> edit);

// Returns true to save, false to discard the changes, or nothing to keep editing.
Task<std::optional<bool>> askWhetherToSave();
// Returns false if the player wants to keep editing, or if `save` fails.
Task<bool> saveOrDiscard(std::function<Task<bool>()> save);

}  // namespace club::team
