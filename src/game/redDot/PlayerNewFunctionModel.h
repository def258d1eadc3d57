// Features that the player has unlocked but not opened yet, according to the server. Their keys are those of
// the table `LevelLimit`, and a few others such as "specific".
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// The arguments are a feature's key, and whether the feature is new.
inline constexpr Event<std::string, bool> UpdateNewFunctionState{"UpdateNewFunctionState"};

struct PlayerNewFunctionModel {
  const Value data = stored::NewFeatures.get();

  bool isOpend() const { return data["opened"].isTrue(); }  // true if the server marks new features
  bool checkFirstEnterScene(std::string_view feature) const { return data["content"][feature] == 1; }
  bool isNew(std::string_view feature) const { return isOpend() && checkFirstEnterScene(feature); }
};

// Marks the feature as opened. Doesn't wait for the server.
void markFeatureSeen(const std::string& feature);

}  // namespace club
