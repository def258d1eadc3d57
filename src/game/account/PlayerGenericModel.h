// Two values of the account that don't belong to another model: the number of additional card slots, and the
// league level.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The argument is the new number of additional card slots.
inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};

struct PlayerGenericModel {
  const Value data = stored::PlayerGenericData.get();

  // Card slots in addition to the slots for the player's level
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueDiff() const { return data["leagueDiff"].num(); }  // league level at the login
  double getLeagueLevel() const;  // the level at the login is used until the league is loaded
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
