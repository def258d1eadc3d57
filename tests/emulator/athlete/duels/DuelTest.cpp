#include <gtest/gtest.h>

#include "emulator/athlete/duels/Duel.h"

namespace emulator {
namespace {

TEST(Duel, AStrongerDefenderIsMoreLikelyToWinTheDuel) {
  struct Case {
    double ratio, chance;
  };
  for (const auto& [ratio, chance] :
       {Case{0, 0.01}, Case{0.27, 0.01}, Case{0.5, 0.13}, Case{0.999, 0.25}, Case{1, 0.25}, Case{2, 0.57},
        Case{3, 0.80}, Case{4, 0.95}, Case{4.8, 0.99}, Case{10, 0.99}}) {
    EXPECT_NEAR(calcDefenseSuccessProbability(ratio), chance, 0.006) << "ratio " << ratio;
  }
}

TEST(Duel, ALeadPassAvoidsBlockedDirections) {
  const auto range = [](double from, double to) {
    return DirectionRange{angleToVector(from), angleToVector(to)};
  };
  const Vec2 east = angleToVector(0);
  EXPECT_EQ(getBestDirection(east, {}), east);
  EXPECT_EQ(getBestDirection(east, {range(-0.5, 0.2)}), angleToVector(0.2));
  // Another opponent blocks the nearer edge.
  EXPECT_EQ(getBestDirection(east, {range(-0.5, 0.2), range(0.1, 1)}), angleToVector(-0.5));
  // All directions are blocked, so he keeps his direction.
  EXPECT_EQ(getBestDirection(east, {range(-0.5, 0.5), range(0.4, 2.5), range(2.4, 4.5), range(4.4, 5.9)}),
            east);
}

}  // namespace
}  // namespace emulator
