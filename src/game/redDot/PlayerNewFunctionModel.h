// The features that the player's level has opened and that he hasn't entered yet, as the server keeps count.
// By the keys of the unlock table and a few more, such as "specific".
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// Of one feature: its key, and whether it is new
inline constexpr Event<std::string, bool> UpdateNewFunctionState{"UpdateNewFunctionState"};

struct PlayerNewFunctionModel {
  const Value data = stored::PlayerNewFunctionData.get();

  bool isOpend() const { return data["opened"].isTrue(); }  // whether new features are marked at all
  bool checkFirstEnterScene(std::string_view feature) const { return data["content"][feature] == 1; }
  bool isNew(std::string_view feature) const { return isOpend() && checkFirstEnterScene(feature); }
};

// The player goes there, so it is new no longer. Nothing waits for the server to know.
void markFeatureSeen(const std::string& feature);

}  // namespace club
