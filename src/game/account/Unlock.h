// Checks whether the player's level is high enough for a feature.
//
//   door->show(isUnlocked("guild"));
//   if (!requireUnlocked("building")) return;   // a toast shows the required level
//
// A feature is a key in the table `LevelLimit`, or "" if it's always unlocked.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

bool isUnlocked(const std::string& feature);
bool requireUnlocked(const std::string& feature);

// Returns "Unlocks at squad level 12", or "" if the player has reached this level.
std::string unlockHint(const Value& requiredLevel);

}  // namespace club
