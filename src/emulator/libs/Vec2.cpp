#include "emulator/libs/Vec2.h"

#include <cstdio>

namespace emulator {

std::ostream& operator<<(std::ostream& out, Vec2 v) {
  char text[64];
  std::snprintf(text, sizeof text, "(%.2f, %.2f)", v.x, v.y);
  return out << text;
}

double pseudoAngle(double angle) {
  const double quarterTurns = std::floor(std::abs(angle) / (num::pi / 2));
  const auto [s, c] = trig::sinCos(std::abs(angle) - quarterTurns * (num::pi / 2));
  return std::copysign(quarterTurns + s / (s + c), angle);
}

}  // namespace emulator
