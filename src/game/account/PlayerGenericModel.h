// Facts about the account that aren't part of the profile: additional card slots, and the league level
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};

struct PlayerGenericModel {
  const Value data = stored::MiscPlayerData.get();

  // Card slots in addition to `PlayerInfoModel::getCardNumberLimit`
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueLevelAtLogin() const { return data["leagueDiff"].num(); }
  double getLeagueLevel() const;  // current league level
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
