// A point, offset or direction on the pitch, in metres.
#pragma once

namespace emulator {

struct Vec2 {
  double x = 0;
  double y = 0;
};

}  // namespace emulator
