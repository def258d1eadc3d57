// Computes a frame: everything that happens in 0.1 s, in a fixed order.
#pragma once

namespace emulator {

struct Match;

void nextKeyFrame(Match& match);

}  // namespace emulator
