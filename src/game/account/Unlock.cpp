#include "game/account/Unlock.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/Popups.h"

namespace club {

bool isUnlocked(const std::string& feature) {
  const Value row = tables()["LevelLimit"][feature];
  return feature.empty() || (row.isRecord() && PlayerInfoModel().getLevel() >= row["playerLevel"].num());
}

bool requireUnlocked(const std::string& feature) {
  if (isUnlocked(feature)) return true;
  const Value row = tables()["LevelLimit"][feature];
  showToast(trans("unlock_tips", row["function"], row["playerLevel"]));
  return false;
}

std::string unlockHint(const Value& requiredLevel) {
  return PlayerInfoModel().getLevel() < requiredLevel.num() ? trans("skill_open", requiredLevel) : "";
}

}  // namespace club
