// Match time is a whole number of frames of 0.1 s, so comparisons are exact.
#pragma once

#include <cstdint>

#include "emulator/libs/num.h"

namespace emulator {

using Time = std::int32_t;

inline constexpr double TIME_STEP = 0.1;

constexpr double seconds(Time time) { return time / 10.0; }

constexpr Time frames(double seconds) {
  const double count = seconds * 10;
  return static_cast<Time>(count < 0 ? count - 0.5 : count + 0.5);
}

// Rounds to the nearest frame, but returns at least one.
constexpr Time atLeastOneFrame(double seconds) {
  const Time count = static_cast<Time>(seconds / TIME_STEP + 0.5 + num::eps);
  return count < 1 ? 1 : count;
}

inline namespace literals {
consteval Time operator""_s(long double value) { return frames(static_cast<double>(value)); }
consteval Time operator""_s(unsigned long long value) { return static_cast<Time>(value * 10); }
}  // namespace literals

}  // namespace emulator
