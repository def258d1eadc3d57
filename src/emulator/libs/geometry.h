// Intersections of line segments
#pragma once

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Segment {
  Vec2 s, e;  // start and end
};

// Returns no point if the segments don't meet, one point if they cross or touch, or the two ends of their
// common part if they overlap.
SmallVec<Vec2, 2> intersectPoint(Segment first, Segment second);

}  // namespace emulator
