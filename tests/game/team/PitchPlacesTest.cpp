#include <gmock/gmock.h>

#include "core/Tables.h"
#include "game/team/PitchPlaces.h"
#include "support/Client.h"

namespace club::team {
namespace {

auto isAt(double x, double y) {
  return testing::AllOf(testing::Field(&PitchPoint::x, testing::DoubleNear(x, 1e-6)),
                        testing::Field(&PitchPoint::y, testing::DoubleNear(y, 1e-6)));
}

struct PitchPlaces : testing::Test {
  Client c;

  // A formation without coordinates
  static Value drawnByGrid(const Value& positions) {
    tables()["Formation"].set("99", {{"posArray", positions}});
    return 99;
  }
};

TEST_F(PitchPlaces, UseTheFormationsCoordinates) {
  EXPECT_THAT(getPos(26, 1), isAt(-0.440, -0.120));
  EXPECT_THAT(getPos(2, 1), isAt(0.416, 0.043)) << "two forwards must stand closer together than three";
  EXPECT_THAT(getPos("1", 1), isAt(0.416, 0.285)) << "this position isn't part of the formation";
  EXPECT_THAT(getPos(26, 1, PitchOrientation::Upright), isAt(0.120, -0.440));
  EXPECT_THAT(getPos(26, 1, PitchOrientation::UpsideDown), isAt(-0.120, 0.440));
  EXPECT_TRUE(isInFormation("8", 1));
  EXPECT_FALSE(isInFormation(7, 1));
  EXPECT_THAT(getPosList(1).back(), isAt(-0.440, -0.120));
}

TEST_F(PitchPlaces, AreSpreadEvenlyIfTheFormationHasNoCoordinates) {
  const Value with13 = drawnByGrid(Value::list({"12", "13", "26"}));
  EXPECT_THAT(getPos(1, with13, PitchOrientation::Upright), isAt(-0.5, 0.5));
  EXPECT_THAT(getPos(12, with13, PitchOrientation::Upright), isAt(-0.25, 0.1));
  EXPECT_THAT(getPos(15, with13, PitchOrientation::Upright), isAt(0.5, 0.1));
  EXPECT_THAT(getPos(26, with13, PitchOrientation::Upright), isAt(0, -0.5));
  EXPECT_THAT(getPos(26, with13), isAt(-0.5, 0));
  const Value without = drawnByGrid(Value::list({"12", "14", "26"}));
  EXPECT_THAT(getPos(12, without, PitchOrientation::Upright), isAt(-1.0 / 6, 0.1));
  EXPECT_THAT(getPos(13, without, PitchOrientation::Upright), isAt(1.0 / 6, 0.1));
  EXPECT_THAT(getPos(14, without, PitchOrientation::Upright), isAt(1.0 / 6, 0.1));
  EXPECT_THAT(getPos(12, without), isAt(0.1, 1.0 / 6));
}

TEST_F(PitchPlaces, DistantPositionsLookSmallerAndCloserTogether) {
  EXPECT_THAT(getPerspectiveRatio(0, 1, 15), isAt(0.122209, 0.858719));
  EXPECT_THAT(getPerspectiveRatio(1, 1, 15), isAt(0.877791, 0.858719));
  EXPECT_THAT(getPerspectiveRatio(0.5, 0.3, 40), isAt(0.5, getPerspectiveRatio(0, 0.3, 40).y));

  const BoardPoint keeper = getPosInPerspective(26, 1, lineUpPerspective);
  EXPECT_NEAR(keeper.x, -316, 0.5);
  EXPECT_NEAR(keeper.y, 152, 0.5);
  EXPECT_DOUBLE_EQ(keeper.scale, 1);

  const Value grid = drawnByGrid(Value::list({"13", "26"}));
  EXPECT_NEAR(getPosInPerspective(3, grid, lineUpPerspective, PitchOrientation::Upright).scale, 0.944591,
              1e-6);
  const BoardPoint nearest = getPosInPerspective(26, grid, lineUpPerspective, PitchOrientation::Upright);
  EXPECT_EQ(nearest.y, 0);
  EXPECT_EQ(nearest.scale, 1);
}

}  // namespace
}  // namespace club::team
