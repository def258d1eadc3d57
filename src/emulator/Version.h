#pragma once

namespace emulator {

// Increase this number when the same record no longer gives the same match.
inline constexpr int coreGameVer = 5;

}  // namespace emulator
