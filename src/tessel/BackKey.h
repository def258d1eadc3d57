// Sets what the device's back key does. Screens call this function when they open and close:
//
//   setBackKey("exit");      // closes the top dialog, or asks whether to quit the game
//   setBackKey("common");    // closes the top dialog, or goes back
//   setBackKey("forbid");    // only tells the player that leaving is impossible now
//   setBackKey("match", [this] { run(askToGiveUp()); });  // closes the top dialog, or calls the function
#pragma once

#include <functional>
#include <memory>

#include "host/NativeEvents.h"

namespace club {

struct BackAction : Shared {
  std::function<void()> act;
};

inline void setBackKey(const char* mode, std::function<void()> act = {}) {
  const auto action = std::make_shared<BackAction>();
  action->act = std::move(act);
  natevt().trig(native::SetOnBackType, mode, action);
}

}  // namespace club
