// Connects the game to the publisher's Android software. To add a handler:
//
//   REGISTER(SdkHandlers, {[] { natevt().reg(native::HasOrvSDK, ...); }});
#pragma once

#include "libs/Registered.h"

namespace club {

struct SdkHandlers {
  void (*registerAll)();  // runs at start-up, before any screen opens
};

}  // namespace club
