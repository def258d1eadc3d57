// Checks whether the player's level is high enough for a feature.
//
//   door->show(isUnlocked("guild"));
//   if (!requireUnlocked("building")) return;   // a toast shows the required level
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

Value levelLimitRow(int limitId);  // the row of the table `LevelLimit` with this `ID`

bool isUnlocked(const std::string& feature);
bool isUnlocked(int limitId);

bool requireUnlocked(const std::string& feature);
bool requireUnlocked(int limitId);

// Returns "Unlocks at squad level 12", or "" if the player has reached this level.
std::string unlockHint(const Value& requiredLevel);

}  // namespace club
