#pragma once

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Segment {
  Vec2 s, e;  // start and end
};

// Returns where the segments meet: no point, one, or the two ends of their common part.
FixedVec<Vec2, 2> intersectPoint(Segment first, Segment second);

}  // namespace emulator
