// Two account values that have no model of their own: additional card slots and the league level.
#pragma once

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The argument is the new number of additional card slots.
inline constexpr Event<double> PlayerCapacity_Change{"PlayerCapacity_Change"};

struct PlayerGenericModel {
  const Value data = stored::PlayerGenericData.get();

  // Not counting the slots that come with the level
  double getPlayerCapacity() const { return data["cardBagExtend"].num(); }
  double getLeagueDiff() const { return data["leagueDiff"].num(); }  // at login
  double getLeagueLevel() const;  // the level at login until the league is loaded
  void addPlayerCapacity(double places) const;
  void updateFromReward(const Value& contents) const;
};

}  // namespace club
