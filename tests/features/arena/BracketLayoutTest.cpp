#include <gtest/gtest.h>

#include "features/arena/BracketLayout.h"

namespace club::arena::bracket {
namespace {

double placeOf(int round, int tie, double left) {
  const BracketColumn column = columnLayout(round, left);
  return column.first - column.gap * (tie - 1);
}

TEST(Bracket, EachTieIsCentredBetweenTheTwoThatLeadToIt) {
  for (const int round : {2, 3})
    for (int tie = 1; tie <= tieCountInRound(round); ++tie)
      EXPECT_NEAR(placeOf(round, tie, 1),
                  (placeOf(round - 1, 2 * tie - 1, 1) + placeOf(round - 1, 2 * tie, 1)) / 2, 1e-9)
          << round << ' ' << tie;
  const BracketColumn quarters = columnLayout(2, 2);
  EXPECT_NEAR(quarters.first + boxHeight / 2, viewHeight / 2, 1e-9) << "the column fills the view";
  EXPECT_NEAR(placeOf(2, 4, 2) - boxHeight / 2, -viewHeight / 2, 1e-9);
  EXPECT_EQ(placeOf(4, 1, 2.5), 0) << "the final stays in the middle";
}

TEST(Bracket, LinesFadeAsTheirRoundScrollsAway) {
  EXPECT_EQ(columnLayout(2, 2).lineAlpha, 1);
  EXPECT_NEAR(columnLayout(2, 2.75).lineAlpha, 0.25, 1e-9);
  EXPECT_EQ(columnLayout(3, 2.75).lineAlpha, 1);
}

}  // namespace
}  // namespace club::arena::bracket
