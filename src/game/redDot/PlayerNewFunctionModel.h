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

  bool marksNewFeatures() const { return data["opened"].isTruthy(); }  // with a red dot
  bool isUnseen(std::string_view feature) const { return data["content"][feature] == newState; }
  bool isNew(std::string_view feature) const { return marksNewFeatures() && isUnseen(feature); }
};

// These functions don't wait for the server's reply.
void markFeatureAsNew(const std::string& feature);
void markFeatureAsSeen(const std::string& feature);

}  // namespace club
