// The version of the match simulator
#pragma once

namespace emulator {

// Increase this number after every change that makes existing match records play out differently.
inline constexpr int coreGameVer = 5;

}  // namespace emulator
