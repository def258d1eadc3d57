// The version of the simulator: which matches it plays.
#pragma once

namespace emulator {

// Raise it when the same record no longer gives the same match. A saved match plays only on the version that
// it was played on.
inline constexpr int coreGameVer = 5;

}  // namespace emulator
