#include "game/account/Unlock.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/Popups.h"

namespace club {
namespace {

constexpr int alwaysUnlockedId = 0;

bool hasRequiredLevel(const Value& row) {
  return row.isRecord() && PlayerInfoModel().getLevel() >= row["playerLevel"].num();
}

bool requireLevel(const Value& row) {
  if (hasRequiredLevel(row)) return true;
  showToast(trans("unlock_tips", row["function"], row["playerLevel"]));
  return false;
}

}  // namespace

Value levelLimitRow(int limitId) {
  for (const auto& [feature, row] : tables()["LevelLimit"].entries())
    if (row["ID"] == limitId) return row;
  return {};
}

bool isUnlocked(const std::string& feature) { return hasRequiredLevel(tables()["LevelLimit"][feature]); }
bool isUnlocked(int limitId) {
  return limitId == alwaysUnlockedId || hasRequiredLevel(levelLimitRow(limitId));
}

bool requireUnlocked(const std::string& feature) { return requireLevel(tables()["LevelLimit"][feature]); }

bool requireUnlocked(int limitId) {
  return limitId == alwaysUnlockedId || requireLevel(levelLimitRow(limitId));
}

std::string unlockHint(const Value& requiredLevel) {
  return PlayerInfoModel().getLevel() < requiredLevel.num() ? trans("skill_open", requiredLevel) : "";
}

}  // namespace club
