// Two values of the account without a model of their own.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The new number of extra places
inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};

struct PlayerGenericModel {
  const Value data = stored::PlayerGenericData.get();

  // Card places in addition to those of the level
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueDiff() const { return data["leagueDiff"].num(); }  // league level at the login
  double getLeagueLevel() const;  // current league level, once the league is loaded
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
