#include <gtest/gtest.h>

#include <sstream>

#include "emulator/libs/Vec2.h"

namespace emulator {

using namespace direction;

TEST(Vec2, ComparesWithATolerance) {
  EXPECT_TRUE((Vec2{1, 2} == Vec2{1.0000005, 2}));
  EXPECT_FALSE((Vec2{1, 2} == Vec2{1.000002, 2}));
  EXPECT_EQ(norm({0.0000005, 0.0000009}).x, 0);
  EXPECT_EQ(norm({0.000002, 0}).x, 1);
}

TEST(Vec2, MeasuresSignedAngles) {
  const struct {
    Vec2 from, to;
    double expected;
  } cases[] = {
      {forward, back, num::pi},  // never -pi
      {back, forward, num::pi},
      {forward, left, num::pi / 2},
      {forward, right, -num::pi / 2},
      {forward, {-3, 3}, num::pi / 4},
      {{}, forward, 0},  // without a direction the angle is 0
      {{}, left, 0},
  };
  for (const auto& c : cases) {
    EXPECT_NEAR(sangle(c.from, c.to), c.expected, 1e-12) << c.from << " to " << c.to;
    EXPECT_NEAR(pseudoAngle(c.from, c.to), pseudoAngle(c.expected), 1e-12) << c.from << " to " << c.to;
  }
  for (double angle = -3; angle <= 3; angle += 0.1)  // grows with the angle
    EXPECT_LT(pseudoAngle(forward, rotate(forward, angle)), pseudoAngle(angle + 0.01)) << angle;
}

TEST(Vec2, PositiveAnglesRotateVectorsAnticlockwise) {
  EXPECT_EQ(rotate(right, num::pi / 2), forward);
  EXPECT_EQ(turnLeft(forward), left);
  EXPECT_EQ(turnRight(forward), right);
  EXPECT_EQ(vrotate(right, forward), forward);
  // An athlete faces east. A metre ahead of him is east, and a metre to his right is south.
  EXPECT_EQ(vyrotate({0, 1}, right), right);
  EXPECT_EQ(vyrotate({1, 0}, right), back);
}

TEST(Vec2, LimitsTheLengthOfAVector) {
  EXPECT_EQ(clamp(Vec2{3, 4}, 1), (Vec2{0.6, 0.8}));
  EXPECT_EQ(clamp(Vec2{0.3, 0.4}, 1), (Vec2{0.3, 0.4}));
}

TEST(Vec2, PrintsTwoDecimalPlaces) {
  std::ostringstream out;
  out << Vec2{1, -2.5};
  EXPECT_EQ(out.str(), "(1.00, -2.50)");
}

}  // namespace emulator
