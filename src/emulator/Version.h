#pragma once

namespace emulator {

// Increase this number whenever the same record would play out differently.
inline constexpr int coreGameVer = 5;

}  // namespace emulator
