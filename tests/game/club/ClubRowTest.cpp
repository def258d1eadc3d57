#include "game/club/ClubRow.h"
#include "support/Client.h"
#include "support/Texts.h"
#include "tessel/control/RankMark.h"

namespace club {
namespace {

TEST(ClubRow, AComputerControlledClubShowsNoLevelOrDetailsButton) {
  Client c;
  c.host().texts.setTable(english());
  const auto row = c.open<ClubRow>();
  row->initView({{"pid", "p7"}, {"sid", "s1"}, {"name", "Rovers"}, {"lvl", 12}, {"power", 4711}});
  EXPECT_EQ(c.text("name"), "Rovers");
  EXPECT_EQ(c.text("level"), "Lv.12");
  EXPECT_EQ(c.text("power"), "4711");
  EXPECT_TRUE(c.isVisible("btnViewDetail"));
  row->initView({{"name", "Computer"}});
  EXPECT_EQ(c.text("level"), "");
  EXPECT_FALSE(c.isVisible("btnViewDetail")) << "computer clubs have no details to show";
}

TEST(RankMark, ShowsMedalsOnlyForTheTopThreeRanks) {
  Client c;
  c.host().texts.setTable(english());
  const auto place = c.open<RankMark>();
  place->initView(2);
  EXPECT_TRUE(c.isVisible("num2") && !c.isVisible("num1") && !c.isVisible("number")) << c.tree();
  place->initView(4, "ladder_rank");
  EXPECT_FALSE(c.isVisible("num2"));
  EXPECT_EQ(c.text("number"), "Rank 4");
}

}  // namespace
}  // namespace club
