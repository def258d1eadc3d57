// Features unlock at the player levels in the table `LevelLimit`. Each has a key and a numeric `ID`.
//
//   door->show(isUnlocked("guild"));
//   if (!requireUnlocked("building")) return;   // a toast shows the required level
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

Value levelLimitRow(int id);

bool isUnlocked(const std::string& feature);
bool isUnlocked(int id);  // always true for 0

bool requireUnlocked(const std::string& feature);
bool requireUnlocked(int id);

}  // namespace club
