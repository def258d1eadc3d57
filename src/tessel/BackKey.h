// Sets what the device's back key does when no dialog is open:
//
//   setBackKey("exit");                              // asks whether to quit the game
//   setBackKey("common");                            // goes back to the previous screen
//   setBackKey("forbid");                            // refuses, even if a dialog is open
//   setBackKey("match", [this] { askToGiveUp(); });  // calls the function
#pragma once

#include <functional>
#include <memory>

#include "host/NativeEvents.h"

namespace club {

struct BackAction : SharedObject {
  std::function<void()> act;
};

inline void setBackKey(const char* mode, std::function<void()> act = {}) {
  const auto action = std::make_shared<BackAction>();
  action->act = std::move(act);
  natevt().trig(native::SetOnBackType, mode, action);
}

}  // namespace club
