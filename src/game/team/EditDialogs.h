#pragma once

#include <optional>

#include "game/team/LineUpEdit.h"

namespace club::team {

Task<> selectFormation(std::shared_ptr<LineUpEdit> edit);
Task<> selectCaptainAndTakers(std::shared_ptr<LineUpEdit> edit);

// Returns true to save, false to discard the changes, or nothing to keep editing.
Task<std::optional<bool>> askWhetherToSave();

}  // namespace club::team
