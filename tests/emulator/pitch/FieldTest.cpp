#include <gtest/gtest.h>

#include "emulator/pitch/Field.h"

namespace emulator {

constexpr int north = 1, south = -1;  // the defended goal

TEST(Field, KnowsWhichPointsAreOnThePitch) {
  EXPECT_TRUE(field::isInside({37.0000005, 0}));
  EXPECT_FALSE(field::isInside({37.00001, 0}));
  EXPECT_TRUE(field::isInside({-37, -55}));
  EXPECT_FALSE(field::isInsideWithMargins({0, 54.5}, 0, 1));
  EXPECT_TRUE(field::isInGoal({3.66, 20}));  // checks only the width
  EXPECT_EQ(field::forceInsideWithMargin({50, -60}, 1), (Vec2{36, -54}));
}

TEST(Field, EachPenaltySpotIsElevenMetresInFrontOfItsGoal) {
  EXPECT_EQ(field::goalAtEnd(north).penaltySpot, (Vec2{0, 44}));
  EXPECT_EQ(field::goalAtEnd(south).penaltySpot, (Vec2{0, -44}));
  EXPECT_EQ(field::goalAtEnd(south).normal, direction::forward);
}

TEST(Field, RegionsAreDefinedFromTheAttackingTeamsPointOfView) {
  const struct {
    const char* what;
    field::Region region;
    Vec2 p;
    int sign;
    bool expected;
  } cases[] = {
      {"volley by the northern team", field::isInVolleyShootArea, {-10, -40}, north, true},
      {"volley by the southern team", field::isInVolleyShootArea, {-10, -40}, south, false},
      {"header from too far out", field::isInHeaderArea, {-10, -45}, north, false},
      {"penalty area behind the goal line", field::isInPenaltyArea, {20.16, 60}, south, true},
      {"the center line belongs to the left", field::isInLeftCourtArea, {0, 10}, south, true},
      {"and to the right", field::isInRightCourtArea, {0, 10}, south, true},
      {"left as seen by the attacker", field::isInLeftCourtArea, {5, 0}, north, true},
      {"left runner", field::isInLeftRunningForwardArea, {-25, 40}, south, true},
      {"forced shot in front of the goal", field::isInForceShootArea, {12.5, 47.7}, south, true},
      {"forced shot from too sharp an angle", field::isInForceShootArea, {12.5, 47.9}, south, false},
      {"wing free kick on the line of the penalty area",
       field::isInWingDirectFreeKickArea,
       {20.16, 35},
       south,
       true},
      {"central free kick on the same line", field::isInCenterDirectFreeKickArea, {20.16, 35}, south, true},
      {"own half", field::isInEnemyArea, {0, -0.1}, south, false},
  };
  for (const auto& c : cases) EXPECT_EQ(c.region(c.p, c.sign), c.expected) << c.what;

  EXPECT_TRUE(field::isInDivingArea({30, 36}, south));
  EXPECT_FALSE(field::isInDivingArea({30, 34}, south));
}

TEST(Field, FindsWhereTheBallLeavesThePitch) {
  EXPECT_EQ(field::getIntersectPoint({{30, 50}, {40, 60}}, {40, 60}), (Vec2{35, 55}));
  EXPECT_EQ(field::getIntersectPoint({{37, 50}, {37, 56}}, {37, 56}),
            (Vec2{37, 55}));  // along the touch line
  EXPECT_FALSE(field::getIntersectPoint({{0, 0}, {10, 10}}, {10, 10}));
}

TEST(Field, ThrowInReceiversStandOnThePitchNearTheThrower) {
  Rng rng(3);
  for (const Vec2 out : {Vec2{37, 54.9}, Vec2{-37, -54.9}, Vec2{37, 0}}) {
    for (int i = 0; i < 200; ++i) {
      const Vec2 spot = field::getRandomThrowInReceiverPosition(out, 7.5, 15, rng);
      EXPECT_TRUE(field::isInside(spot)) << spot;
      EXPECT_TRUE(num::ge(dist(spot, out), 7.5) && num::le(dist(spot, out), 15)) << spot;
    }
  }
}

}  // namespace emulator
