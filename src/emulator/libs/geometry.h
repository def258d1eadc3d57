#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Segment {
  Vec2 s, e;  // start and end
};

// Returns the point where the segments meet, both ends of their overlap, or nothing.
FixedVec<Vec2, 2> intersectPoint(Segment first, Segment second);

}  // namespace emulator
