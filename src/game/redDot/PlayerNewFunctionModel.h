// Features that the player has unlocked but not opened yet
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<std::string, bool> UpdateNewFunctionState{"UpdateNewFunctionState"};

struct PlayerNewFunctionModel {
  const Value data = stored::FeatureStates.get();

  bool isOpend() const { return data["opened"].isTruthy(); }  // true if new features get a red dot
  bool checkFirstEnterScene(std::string_view feature) const { return data["content"][feature] == 1; }
  bool isNew(std::string_view feature) const { return isOpend() && checkFirstEnterScene(feature); }
};

// Doesn't wait for the server's reply.
void markFeatureAsSeen(const std::string& feature);

}  // namespace club
