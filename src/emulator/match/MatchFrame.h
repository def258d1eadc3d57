// The frame step: everything that happens in 0.1 s, in its order.
#pragma once

namespace emulator {

struct Match;

void nextKeyFrame(Match& match);

}  // namespace emulator
