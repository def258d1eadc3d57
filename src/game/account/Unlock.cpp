#include "game/account/Unlock.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/Popups.h"

namespace club {
namespace {

constexpr int always = 0;

bool opens(const Value& row) {
  return row.isRecord() && PlayerInfoModel().getLevel() >= row["playerLevel"].num();
}

bool opensOrTell(const Value& row) {
  if (opens(row)) return true;
  showToast(trans("unlock_tips", row["function"], row["playerLevel"]));
  return false;
}

}  // namespace

Value levelLimitRow(int id) {
  for (const auto& [feature, row] : tables()["LevelLimit"].entries())
    if (row["ID"] == id) return row;
  return {};
}

bool isUnlocked(const std::string& feature) { return opens(tables()["LevelLimit"][feature]); }
bool isUnlocked(int id) { return id == always || opens(levelLimitRow(id)); }

bool requireUnlocked(const std::string& feature) { return opensOrTell(tables()["LevelLimit"][feature]); }

bool requireUnlocked(int id) { return id == always || opensOrTell(levelLimitRow(id)); }

}  // namespace club
