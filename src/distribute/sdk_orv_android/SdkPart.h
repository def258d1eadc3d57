// The publisher's software on Android. The game calls this software with native events. Each file in this
// folder handles the events of one topic:
//
//   REGISTER(SdkPart, {[] { natevt().reg(native::HasOrvSDK, ...); }});
#pragma once

#include "libs/Registered.h"

namespace club {

struct SdkPart {
  void (*load)();  // runs at start-up, before any screen opens
};

}  // namespace club
