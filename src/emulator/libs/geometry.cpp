#include "emulator/libs/geometry.h"

namespace emulator {

using num::sign;

static FixedVec<Vec2, 2> distinctPoints(Vec2 p, Vec2 q) {
  return p == q ? FixedVec<Vec2, 2>{p} : FixedVec<Vec2, 2>{p, q};
}

FixedVec<Vec2, 2> intersectPoint(Segment first, Segment second) {
  const auto [a, b] = first;
  const auto [c, d] = second;

  const double sideC = cross3(a, b, c), sideD = cross3(a, b, d);
  const int s1 = sign(sideC), s2 = sign(sideD), s3 = sign(cross3(c, d, a)), s4 = sign(cross3(c, d, b));

  // If a is on the line cd, `aIn` tells whether it is between c and d.
  const bool aIn = sign(dot3(a, c, d)) <= 0, bIn = sign(dot3(b, c, d)) <= 0;
  const bool cIn = sign(dot3(c, a, b)) <= 0, dIn = sign(dot3(d, a, b)) <= 0;

  if (s1 == 0 && s2 == 0) {
    if (cIn && dIn) return distinctPoints(c, d);
    if (aIn && bIn) return distinctPoints(a, b);
    if (cIn && bIn) return distinctPoints(c, b);
    if (cIn && aIn) return distinctPoints(c, a);
    if (dIn && bIn) return distinctPoints(d, b);
    if (dIn && aIn) return distinctPoints(d, a);
  }

  const bool crossing = s1 * s2 == -1 && s3 * s4 == -1;
  const bool touching = (s1 == 0 && cIn) || (s2 == 0 && dIn) || (s3 == 0 && aIn) || (s4 == 0 && bIn);
  if (!crossing && !touching) return {};
  // `sideC` and `sideD` are proportional to the distances of c and d from the line ab, so they tell where
  // this line divides cd.
  return {c * (sideD / (sideD - sideC)) - d * (sideC / (sideD - sideC))};
}

}  // namespace emulator
