// Intersections of line segments
#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Segment {
  Vec2 s, e;  // start and end
};

// Returns the point where the segments meet. If they overlap, returns both ends of the overlap.
FixedVec<Vec2, 2> intersectPoint(Segment first, Segment second);

}  // namespace emulator
