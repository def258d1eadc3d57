// Two account values that don't fit into another model: additional card slots and the league level.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The argument is the new number of additional card slots.
inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};

struct PlayerGenericModel {
  const Value data = stored::PlayerGenericData.get();

  // Additional card slots, beyond those that the level gives
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueDiff() const { return data["leagueDiff"].num(); }  // at login
  double getLeagueLevel() const;  // the current level, or the one at login if the league isn't loaded
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
