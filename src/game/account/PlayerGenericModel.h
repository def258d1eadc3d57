// Two values of an account that belong nowhere else.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};  // the new extension

struct PlayerGenericModel {
  const Value data = stored::PlayerGenericData.get();

  // Card places beyond the level's own
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueDiff() const { return data["leagueDiff"].num(); }  // the league's level at login,
  double getLeagueLevel() const;                                     // and now, once the league is known
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
