#include <gtest/gtest.h>

#include "match/commentary/PitchZone.h"

namespace club::commentary {
namespace {

using enum PitchZone::Side;
using Depth = PitchZone::Depth;

constexpr double quarter = 2 * playback::touchlineX / 4;

TEST(PitchZone, DependsOnTheDirectionOfPlay) {
  // In front of the north goal, at x > 0: for its attackers forward on the right, for its defenders far back
  // on the left.
  const playback::Vec3 point{25, 0, 40};
  const PitchZone attacker = pitchZoneAt(point, false), defender = pitchZoneAt(point, true);
  EXPECT_EQ(attacker.across, Right);
  EXPECT_EQ(attacker.depth, Depth::Forward);
  EXPECT_TRUE(attacker.isInAttackingHalf);
  EXPECT_EQ(defender.across, Left);
  EXPECT_EQ(defender.depth, Depth::Back);
  EXPECT_FALSE(defender.isInAttackingHalf);
}

TEST(PitchZone, APointJustBeyondABoundaryIsInAnotherZone) {
  EXPECT_EQ(pitchZoneAt({quarter, 0, 0}, false).across, Middle);
  EXPECT_EQ(pitchZoneAt({quarter + 0.1, 0, 0}, false).across, Right);
  EXPECT_FALSE(pitchZoneAt({0, 0, -1}, true).isInAttackingHalf);
  EXPECT_TRUE(pitchZoneAt({0, 0, -1.1}, true).isInAttackingHalf);
  EXPECT_TRUE(pitchZoneAt({19, 0, -40}, true).isInOpponentBox);
  EXPECT_FALSE(pitchZoneAt({19, 0, 40}, true).isInOpponentBox) << "this is the team's own box";
  EXPECT_FALSE(pitchZoneAt({21, 0, -40}, true).isInOpponentBox);
  EXPECT_FALSE(pitchZoneAt({29, 0, 0}, true).isNearTouchline);
  EXPECT_TRUE(pitchZoneAt({-30, 0, 0}, true).isNearTouchline);
}

TEST(PitchZone, DistinguishesAttackingRunsFromRetreats) {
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
    EXPECT_EQ(headingFromYaw(yaw, true), north) << yaw;
    EXPECT_EQ(headingFromYaw(yaw, false), south) << yaw;
  }
}

}  // namespace
}  // namespace club::commentary
