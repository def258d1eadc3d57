// The game talks to the publisher's Android software through native events. Each file in this folder handles
// the events for one topic:
//
//   REGISTER(SdkHandlers, {[] { natevt().reg(native::HasOrvSDK, ...); }});
#pragma once

#include "libs/Registered.h"

namespace club {

struct SdkHandlers {
  void (*registerAll)();  // runs at start-up, before any screen opens
};

}  // namespace club
