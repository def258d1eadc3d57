// Settings of the whole simulator.
#pragma once

namespace emulator {

// The length of a frame in seconds. Inside the simulator time is a whole number of frames, so that "is it
// time yet?" has an exact answer; it becomes seconds only in formulas of motion and in what the host is told.
inline constexpr double TIME_STEP = 0.1;

}  // namespace emulator
