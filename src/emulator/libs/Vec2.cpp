#include "emulator/libs/Vec2.h"

#include <cstdio>

namespace emulator {

std::ostream& operator<<(std::ostream& out, Vec2 v) {
  char text[64];
  std::snprintf(text, sizeof text, "(%.2f, %.2f)", v.x, v.y);
  return out << text;
}

}  // namespace emulator
