// What the device's back key does. Screens say so when they enter and leave:
//
//   setBackKey("exit");      // closes the top dialog, or asks whether to leave the game
//   setBackKey("common");    // closes the top dialog, or goes back
//   setBackKey("forbid");    // nothing
//   setBackKey("match", [this] { run(askToGiveUp()); });  // closes the top dialog, or does this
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
