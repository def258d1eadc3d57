#include <gtest/gtest.h>

#include <vector>

#include "emulator/libs/geometry.h"

namespace emulator {

TEST(Geometry, FindsWhereTwoSegmentsIntersect) {
  const Segment base{{0, 0}, {10, 0}};
  const struct {
    const char* what;
    Segment other;
    std::vector<Vec2> expected;
  } cases[] = {
      {"crossing", {{5, -5}, {5, 5}}, {{5, 0}}},
      {"touching", {{5, 0}, {5, 5}}, {{5, 0}}},
      {"touching within the tolerance", {{5, 0.0000001}, {5, 5}}, {{5, 0}}},
      {"overlapping", {{5, 0}, {15, 0}}, {{5, 0}, {10, 0}}},
      {"end to end", {{10, 0}, {20, 0}}, {{10, 0}}},
      {"inside", {{2, 0}, {3, 0}}, {{2, 0}, {3, 0}}},
      {"parallel", {{0, 1}, {10, 1}}, {}},
      {"on the same line, but apart", {{12, 0}, {13, 0}}, {}},
      {"ending before the base", {{5, 1}, {5, 5}}, {}},
  };
  for (const auto& c : cases) {
    const auto points = intersectPoint(base, c.other);
    EXPECT_EQ(std::vector<Vec2>(points.begin(), points.end()), c.expected) << c.what;
  }
}

}  // namespace emulator
