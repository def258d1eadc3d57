// Simulates a match frame by frame.
#pragma once

namespace emulator {

struct Match;

void nextKeyFrame(Match& match);

}  // namespace emulator
