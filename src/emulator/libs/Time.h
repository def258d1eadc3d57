// Match time is a whole number of frames of 0.1 s, so that "is it time yet?" has an exact answer. It becomes
// seconds only in formulas of motion and in what the host is told.
#pragma once

#include <cstdint>

#include "emulator/libs/num.h"

namespace emulator {

using Time = std::int32_t;  // a moment since the match began, or a duration

inline constexpr double TIME_STEP = 0.1;  // s, the length of a frame

constexpr double seconds(Time time) { return time / 10.0; }

// The nearest whole number of frames.
constexpr Time frames(double seconds) {
  const double count = seconds * 10;
  return static_cast<Time>(count < 0 ? count - 0.5 : count + 0.5);
}

// How long a flight or a run takes: at least a frame, and half a frame counts as one, even if it came out a
// hair short.
constexpr Time framesTaken(double seconds) {
  const Time count = static_cast<Time>(seconds / TIME_STEP + 0.5 + num::eps);
  return count < 1 ? 1 : count;
}

inline namespace literals {
consteval Time operator""_s(long double value) { return frames(static_cast<double>(value)); }
consteval Time operator""_s(unsigned long long value) { return static_cast<Time>(value * 10); }
}  // namespace literals

}  // namespace emulator
