// The publisher's software on Android. The game calls this software with native events. Each file in this
// folder handles the events of one topic:
//
//   REGISTER(SdkHandlers, {[] { natevt().reg(native::HasOrvSDK, ...); }});
#pragma once

#include "libs/Registered.h"

namespace club {

struct SdkHandlers {
  void (*registerAll)();  // runs at start-up, before any screen opens
};

}  // namespace club
