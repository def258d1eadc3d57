// Skips animations and their pauses if the host renders no graphics.
#pragma once

#include "host/Host.h"
#include "host/Task.h"

namespace club {

struct UnseenAnimations {
  bool mustEndAtOnce = false;  // new clips and tweens then end within a frame
};

inline Wait pauseForAnimation(double time) {
  return {.until = Until::NextFrame, .seconds = time, .isDone = !host().options().rendersGraphics};
}

}  // namespace club
