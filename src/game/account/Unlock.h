// Features open at a level of the manager's, by `LevelLimit`. They go by their key, or by their `ID` there.
//
//   door->show(isUnlocked("guild"));
//   if (!checkUnlocked("building")) return;   // a toast says which level opens it
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

Value unlockRow(int id);  // absent if there is none

bool isUnlocked(const std::string& feature);
bool isUnlocked(int id);  // 0 is open to everyone

bool checkUnlocked(const std::string& feature);
bool checkUnlocked(int id);

}  // namespace club
