// Features that the player has unlocked but not opened yet. Most of them have the same key as in the table
// `LevelLimit`.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr Event<std::string, bool> UpdateNewFunctionState{"UpdateNewFunctionState"};

struct PlayerNewFunctionModel {
  const Value data = stored::NewFeatures.get();

  bool isOpend() const { return data["opened"].isTrue(); }  // whether the server marks new features at all
  bool checkFirstEnterScene(std::string_view feature) const { return data["content"][feature] == 1; }
  bool isNew(std::string_view feature) const { return isOpend() && checkFirstEnterScene(feature); }
};

// Doesn't wait for the server's reply.
void markFeatureAsSeen(const std::string& feature);

}  // namespace club
