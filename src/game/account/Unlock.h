// Features unlock at the player levels in the table `LevelLimit`. Each feature has a key and a numeric `ID`.
//
//   door->show(isUnlocked("guild"));
//   if (!requireUnlocked("building")) return;   // a toast shows the required level
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

Value levelLimitRow(int id);

bool isUnlocked(const std::string& feature);
bool isUnlocked(int id);  // id 0 is always unlocked

bool requireUnlocked(const std::string& feature);
bool requireUnlocked(int id);

}  // namespace club
