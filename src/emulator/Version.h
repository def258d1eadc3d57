#pragma once

namespace emulator {

// Increase this number when the same record no longer gives the same match. A stored match can be replayed
// only by the same version.
inline constexpr int coreGameVer = 5;

}  // namespace emulator
