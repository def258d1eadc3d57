#include <gtest/gtest.h>

#include "match/commentary/PitchZone.h"

namespace club::commentary {
namespace {

using enum PitchZone::Across;
using Depth = PitchZone::Depth;

constexpr double quarter = 2 * playback::sideLineX / 4;

TEST(PitchZone, DependsOnTheDirectionOfPlay) {
  // In front of the north goal, at x > 0: for its attackers forward on the right, for its defenders far back
  // on the left.
  const playback::Vec3 point{25, 0, 40};
  const PitchZone attacker = zoneOf(point, false), defender = zoneOf(point, true);
  EXPECT_EQ(attacker.across, Right);
  EXPECT_EQ(attacker.depth, Depth::Forward);
  EXPECT_TRUE(attacker.isAttackingHalf);
  EXPECT_EQ(defender.across, Left);
  EXPECT_EQ(defender.depth, Depth::Back);
  EXPECT_FALSE(defender.isAttackingHalf);
}

TEST(PitchZone, HasExactLimits) {
  EXPECT_EQ(zoneOf({quarter, 0, 0}, false).across, Middle);
  EXPECT_EQ(zoneOf({quarter + 0.1, 0, 0}, false).across, Right);
  EXPECT_FALSE(zoneOf({0, 0, -1}, true).isAttackingHalf);
  EXPECT_TRUE(zoneOf({0, 0, -1.1}, true).isAttackingHalf);
  EXPECT_TRUE(zoneOf({19, 0, -40}, true).isInTheirBox);
  EXPECT_FALSE(zoneOf({19, 0, 40}, true).isInTheirBox) << "this is the team's own box";
  EXPECT_FALSE(zoneOf({21, 0, -40}, true).isInTheirBox);
  EXPECT_FALSE(zoneOf({29, 0, 0}, true).isWide);
  EXPECT_TRUE(zoneOf({-30, 0, 0}, true).isWide);
}

TEST(PitchZone, ClassifiesTheDirectionOfARun) {
  struct Case {
    double yaw;
    Heading north, south;  // for the teams that defend these goals
  };
  using enum Heading;
  for (const auto& [yaw, north, south] : {Case{350, Retreat, Attack},
                                          {10, Retreat, Attack},
                                          {-10, Retreat, Attack},
                                          {45, None, None},
                                          {90, AttackLeft, AttackRight},
                                          {180, Attack, Retreat},
                                          {270, AttackRight, AttackLeft}}) {
    EXPECT_EQ(headingOf(yaw, true), north) << yaw;
    EXPECT_EQ(headingOf(yaw, false), south) << yaw;
  }
}

}  // namespace
}  // namespace club::commentary
