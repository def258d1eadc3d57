// Features that the player has unlocked but not opened yet
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<std::string, bool> UpdateNewFunctionState{"UpdateNewFunctionState"};

struct PlayerNewFunctionModel {
  static constexpr int newState = 1, seenState = 2;
  const Value data = stored::FeatureStates.get();

  bool isOpend() const { return data["opened"].isTruthy(); }  // true if new features get a red dot
  bool checkFirstEnterScene(std::string_view feature) const { return data["content"][feature] == newState; }
  bool isNew(std::string_view feature) const { return isOpend() && checkFirstEnterScene(feature); }
};

// These functions don't wait for the server's reply.
void markFeatureAsNew(const std::string& feature);
void markFeatureAsSeen(const std::string& feature);

}  // namespace club
