// The publisher's software on Android. The game talks to it by native events; each file here answers those of
// its own topic:
//
//   REGISTER(SdkPart, {[] { natevt().reg(native::HasOrvSDK, ...); }});
#pragma once

#include "libs/Registered.h"

namespace club {

struct SdkPart {
  void (*load)();  // at start-up, before any screen
};

}  // namespace club
