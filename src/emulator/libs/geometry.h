// Where two line segments meet.
#pragma once

#include "emulator/libs/SmallVec.h"
#include "emulator/libs/Vec2.h"

namespace emulator {

struct Segment {
  Vec2 s, e;  // start and end
};

// Nothing when they don't meet; one point when they cross or touch; two when they lie on one line and
// overlap: the ends of the stretch they share.
SmallVec<Vec2, 2> intersectPoint(Segment first, Segment second);

}  // namespace emulator
